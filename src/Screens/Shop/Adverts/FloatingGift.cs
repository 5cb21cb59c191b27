using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Crosses the window from the right, until it is taken.</summary>
public sealed class FloatingGift : Component
{
    private const float Hurry = 12;

    private float pace;
    private bool isTaken;

    /// <summary>Units a second.</summary>
    public float speed { get; set; }

    public Button button = null!;

    /// <param name="height">Above the middle of the window.</param>
    public void Float(float height, Action<FloatingGift> taken)
    {
        pace = speed;
        Object.AnchoredPosition = new Vector2(Edge, height);
        button.Clicked.Add(this, () =>
        {
            if (isTaken) return;
            isTaken = true;
            taken(this);
        });
    }

    /// <summary>It has done its work here.</summary>
    public void Leave() => pace = speed * Hurry;

    /// <summary>To a counter of the display.</summary>
    public void FlyTo(SceneObject counter)
    {
        pace = 0;
        var flight = Object.Add<FloatTargetAnimate>();
        (flight.targetAnimate, flight.Delay) = (counter, 0.01);
    }

    protected override void OnFrame()
    {
        Object.AnchoredPosition -= new Vector2(pace * (float)Clock.Current.Delta, 0);
        if (Object.AnchoredPosition.X < -Edge) Object.Destroy();
    }

    private float Edge => (Object.Parent!.Width + Object.Width) / 2;
}
