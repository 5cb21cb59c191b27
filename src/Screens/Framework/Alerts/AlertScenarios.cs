/*
 * Opens the game's alerts and panels with sample content, one scenario for each kind. An
 * AlertScenario lays a backdrop on the canvas and then calls Show, where the subclass asks
 * AlertController for its alert. The callbacks given here do nothing, so an answer has no effect
 * beyond closing what is shown. PanelShown goes its own way and opens a menu panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the alert hub shows, each over a scene.</summary>
public abstract class AlertScenario : Scenario
{
    /// <summary>
    /// The subclasses fill in Show alone, so the backdrop is in place before any of their alerts
    /// appears.
    /// </summary>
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

/// <summary>
/// Puts the optional parts of an alert together: the error look, a check box, a link and a delay on
/// the button. The empty callback is needed, because AlertPanel shows the check box only when there
/// is one to call.
/// </summary>
public sealed class ErrorShown : AlertScenario
{
    public override bool ShowsFailure => true;
    protected override void Show() => AlertController.ShowAlert(new AlertContent
    {
        Title = "Connection lost", Message = "Connection has timed out.", IsError = true,
        CheckBoxClosed = static _ => { }, CheckBoxText = "Don't tell me again",
        LinkText = "What can I do?", Link = "https://example.org", Delay = 9,
    });
}

public sealed class QuestionShown : AlertScenario
{
    protected override void Show() => AlertController.ShowQuitDialog();
}

/// <summary>
/// Mixes short and long names with one option that can't be chosen, and sets the automatic cancel
/// as well.
/// </summary>
public sealed class FiveOptionsShown : AlertScenario
{
    protected override void Show() =>
        AlertController.ShowOptionPanel("Load a layout", "Which of your saved ship layouts do you want to load?",
            [
                new("Raider"), new("Long haul"), new("Fortress"), new("Carrier, two hangars"),
                new("Empty", interactable: false)
            ], autoCancel: 30);
}

public sealed class InputShown : AlertScenario
{
    protected override void Show() => AlertController.ShowOptionPanel("Name your ship",
        "Other captains will see this name.", static (string _) => { }, "Save", "Cancel",
        inputFieldPlaceholderText: "Ship name");
}

public sealed class WaitShown : AlertScenario
{
    public override bool ShowsWait => true;
    protected override void Show() => AlertController.ShowWaitPanel("Loading the battle report...");
}

/// <summary>
/// Derives from Scenario directly, because OpenMenuPanel needs the canvas and Show isn't given it.
/// </summary>
public sealed class PanelShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        MenuPanelController.OpenMenuPanel("SamplePanel", canvas);
    }
}

public sealed class RewardsShown : AlertScenario
{
    protected override void Show() =>
        AlertController.ShowRewardsAlert("Season reward", "Well flown, captain. This is yours:",
            [
                Reward(CurrencyType.Gas, 1200), Reward(CurrencyType.Mineral, 850), Reward(CurrencyType.Vorazir, 25),
                Reward(CurrencyType.Supply, 40)
            ]);

    private static QVResourceGroup Reward(CurrencyType type, int quantity) =>
        new() { resourceType = type, quantity = quantity };
}

public sealed class NotificationShown : AlertScenario
{
    public override int Frames => 70;

    protected override void Show()
    {
        // The task below carries only the id of its design, so a design has to be registered
        // before the notification is shown. The factory gives the same design for whatever id it
        // is asked. If the icon isn't found, its id is 0.
        Designs.Current.Add<TaskDesign>(static id => new TaskDesign(id)
        {
            Description = "Win three battles against other captains", ObjectiveAmount = 3,
            IconSpriteId = SpriteDesign.ByKey("Tour_Point_Icon")?.SpriteId ?? 0
        });
        // A progress of 3 meets the objective of 3 above, so the task is shown as fulfilled.
        AlertController.ShowNotification(new TaskProgress(new QVTask { TaskDesignId = 1, ProgressValue = 3 }, 1));
    }
}

public sealed class PriceShown : AlertScenario
{
    protected override void Show() => AlertController.ShowPurchaseOptionPanel("Finish now",
        new QVResourceGroup { resourceType = CurrencyType.Vorazir, quantity = 12 },
        "Finish the construction of your laser at once?", static _ => { });
}

/// <summary>
/// Takes no sample content, as the menu has fixed buttons.
/// </summary>
public sealed class EscapeMenuShown : AlertScenario
{
    protected override void Show() => AlertController.ShowEscapeMenu();
}
