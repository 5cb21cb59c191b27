using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The commands of the crew member whose turn it is, and what both sides can do.</summary>
public sealed class AdventureControlPanel : Component
{
    private const double SlideSeconds = 0.5;

    /// <summary>The height of the commands.</summary>
    private const float Height = 78;

    public OpacityGroup commandsPanel = null!;
    public Button escapeButton = null!;
    public Button chargeCommandButton = null!;
    public Label chargeCommandText = null!;
    public Label waveText = null!;
    public Label autoBattleButtonText = null!;
    public Label gameSpeedButtonText = null!;
    public SceneObject selectTargetPanel = null!;
    public Label selectTargetInstructionText = null!;
    public AdventureStatsPanel friendlyStatsPanel = null!;
    public AdventureStatsPanel enemyStatsPanel = null!;

    /// <summary>The controls come up from below. Before the fight begins there is nothing to surrender.</summary>
    public void SlideIn()
    {
        Object.Active = true;
        escapeButton.Interactable = false;
        Motion.Count(this, -Height - 1, 0, SlideSeconds, y => Object.AnchoredPosition = new(0, y));
    }

    public void ShowCommandsPanel(bool chargeActive, bool abilityCharged)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        commandsPanel.Object.Active = true;
        ToggleCommandsPanelInteractable(active: true);
        chargeCommandButton.Interactable = chargeActive;
        chargeCommandText.Text = (abilityCharged ? "Ability" : "Charge").Translate().Capitals();
    }

    public void ToggleCommandsPanelInteractable(bool active) => commandsPanel.Interactable = active;

    public void ShowSelectTargetPanel(string instructionText)
    {
        selectTargetInstructionText.Text = instructionText.Translate().Capitals();
        commandsPanel.Object.Active = false;
        selectTargetPanel.Active = true;
    }
}
