using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>From far away the hull is closed; nearer it opens onto the rooms.</summary>
public partial class ShipRendererEntity
{
    private const double FadeTime = 0.25;

    [NotState] public bool IsClosed { get; private set; } = true;

    /// <param name="delay">Until then the hull stays as it is, unless it is told to change again first.</param>
    public void CloseHull(bool closed, double seconds = FadeTime, double delay = 0)
    {
        if (IsClosed == closed) return;
        IsClosed = closed;
        var hull = shipExterior.Get<OpacityGroup>()!;
        if (!shipExterior.Active) hull.Alpha = 0;
        shipExterior.Active = true;
        // A fade that is still waiting would undo this one later.
        Tweens.Current.StopFor(hull, "alpha");
        hull.FadeTo(closed ? 1 : 0, seconds, delay).Then(() => shipExterior.Active = IsClosed);
    }

    public override void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        base.ShowShip(showExterior, animateScale, scaleTime);
        IsClosed = showExterior;
    }
}
