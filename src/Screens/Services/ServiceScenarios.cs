/*
 * Opens two screens on demand: the web page panel and the dialogue for a lack of 400 vorazir.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class WebPageShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        OutsideServices.WebViews = static _ => new BrowserWebView(static _ => true);
        // Set before the panel opens, because the panel loads this address when its opening
        // animation has finished.
        WebViewPanel.urlLink = "https://example.org/manual";
        MenuPanelController.OpenMenuPanel("WebViewPanel", canvas);
    }
}

public sealed class TooLittleVorazirShown : AlertScenario
{
    public override bool ShowsFailure => true;
    protected override void Show() => SharedManager.ShowInsufficientVorazirDialogue(400.ToVorazirObject());
}
