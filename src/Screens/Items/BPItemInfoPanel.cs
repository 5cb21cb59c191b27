using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Explains an item that the player may not have: a reward, an offer. Whoever opens it can add a button.</summary>
public sealed class BPItemInfoPanel : ItemInfoMenuPanel, IItemInfoPanel
{
    public Button actionButton = null!;
    public Label actionButtonText = null!;

    private ItemDesign? itemDesign;
    private Action? buttonAction;

    protected override QVMainItem? Piece => null;
    protected override ItemDesign? Design => itemDesign;

    public void ShowItem(ItemDesign design, Action? buttonAction, string actionButtonText, string secondButtonText)
    {
        (itemDesign, this.buttonAction, this.actionButtonText.Text) = (design, buttonAction, actionButtonText);
        actionButton.Object.Active = buttonAction != null;
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        trainingResultsPanel.Object.Active = itemDesign?.TrainingDesign != null;
        if (itemDesign?.TrainingDesign is { } training) trainingResultsPanel.ShowTrainingResultsPanel(training, null);
    }

    /// <summary>It runs once the panel is gone.</summary>
    private void ActionButtonClicked() => CloseMenu(buttonAction);
}
