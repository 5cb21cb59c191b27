using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tries to leave the battle, and shows the chance.</summary>
public sealed class EscapeButton : BattlePart
{
    private const double CheckInterval = 0.5;

    public Button button = null!;
    public Label chanceText = null!;
    private double nextCheck;

    /// <summary>In percent, as the button shows it; null before the battle runs.</summary>
    private int? chance;

    /// <summary>The lessons allow no escape.</summary>
    public void SetState(bool on)
    {
        var isLesson =
            TutorialManager.tutorialing && TutorialManager.currentStep <= TutorialStep.ShipUpgradingExplaination;
        button.Interactable = on && Hud.orders.AreAccepted && !isLesson;
    }

    /// <summary>Asks before the ship tries to escape. Without a chance to do so, it would surrender.</summary>
    public void Ask()
    {
        if (!button.Interactable) return;
        var question = chance > 0
            ? "Attempt to escape from this battle?".Translate() + "\n" + "If it fails, the battle is lost.".Translate()
            : "Your ship can't escape. Surrender?".Translate();
        AlertController.ShowOptionPanel("Escape".Translate(), question, Hud.orders.Escape);
    }

    protected override void OnFrame()
    {
        if (Clock.Current.Now < nextCheck || !BattleFrameController.battleRunning) return;
        nextCheck = Clock.Current.Now + CheckInterval;
        var now = Own.GetEscapeProbability(Enemy);
        if (now == chance) return;
        chance = now;
        chanceText.Text = string.Create(CultureInfo.InvariantCulture, $"{now}%");
    }
}
