using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class LanguageChoice : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        MenuPanelController.OpenMenuPanel("OptionsMenuLanguagePanel", canvas);
    }
}

/// <summary>The ship of the loading scene with its engines on.</summary>
public sealed class LoadingShipShown : Scenario
{
    /// <summary>The ship comes from far away, so that takes a while.</summary>
    public override int Frames => 300;

    public override void Open(SceneObject canvas) =>
        Templates.Current.Get("Widgets/LoadingShip").Make<LoadingShipAnimator>(canvas).Burn(isBurning: true);
}
