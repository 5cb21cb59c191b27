using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Explains an item that the player may not have: a reward, an offer. Whoever opens it can add a button.</summary>
public sealed class BPItemInfoPanel : ItemInfoMenuPanel, IItemInfoPanel
{
    public BPActionButton actionButton = null!;

    private ItemDesign? itemDesign;

    protected override QVMainItem? Piece => null;
    protected override ItemDesign? Design => itemDesign;

    public void ShowItem(ItemDesign design, Action? buttonAction, string actionButtonText, string actionDescription)
    {
        itemDesign = design;
        actionButton.SetActionButton(buttonAction, actionButtonText, actionDescription);
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        trainingResultsPanel.Object.Active = itemDesign?.TrainingDesign != null;
        if (itemDesign?.TrainingDesign is { } training) trainingResultsPanel.ShowTrainingResultsPanel(training, null);
    }
}
