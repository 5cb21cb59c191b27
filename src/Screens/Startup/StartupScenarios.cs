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
