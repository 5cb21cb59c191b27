using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the alert hub shows, each over a scene.</summary>
public abstract class AlertScenario : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        Show();
    }

    protected abstract void Show();
}

public sealed class AlertShown : AlertScenario
{
    protected override void Show() => AlertController.ShowAlert("Storage full",
        "Your mineral storage is full. Build or upgrade a storage room, or spend some minerals, before you collect more.");
}

public sealed class ErrorShown : AlertScenario
{
    protected override void Show() => AlertController.ShowAlert("Connection lost", "Connection has timed out.", isError: true, checkBoxAction: static _ => { },
        checkBoxMessage: "Don't tell me again", urlString: "What can I do?", urlLink: "https://example.org", delay: 9);
}

public sealed class QuestionShown : AlertScenario
{
    protected override void Show() => AlertController.ShowQuitDialog();
}

public sealed class FiveOptionsShown : AlertScenario
{
    protected override void Show() => AlertController.ShowOptionPanel("Load a layout", "Which of your saved ship layouts do you want to load?",
        [new("Raider"), new("Long haul"), new("Fortress"), new("Carrier, two hangars"), new("Empty", interactable: false)], autoCancel: 30);
}

public sealed class InputShown : AlertScenario
{
    protected override void Show() => AlertController.ShowOptionPanel("Name your ship", "Other captains will see this name.", static (string _) => { }, "Save", "Cancel",
        inputFieldPlaceholderText: "Ship name");
}

public sealed class WaitShown : AlertScenario
{
    protected override void Show() => AlertController.ShowWaitPanel("Loading the battle report...");
}

public sealed class PanelShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        MenuPanelController.OpenMenuPanel("SamplePanel", canvas);
    }
}
