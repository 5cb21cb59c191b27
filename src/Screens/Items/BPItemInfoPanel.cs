using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Explains an item that the player may not have, a reward or an offer, or shows a new piece. Callers can add a button.
/// </summary>
public sealed class BPItemInfoPanel : ItemInfoMenuPanel, IItemInfoPanel
{
    public BPActionButton actionButton = null!;

    private ItemDesign? itemDesign;
    private QVMainItem? piece;

    protected override QVMainItem? Piece => piece;
    protected override ItemDesign? Design => itemDesign;

    /// <summary>Shows an item that was just made, with the bonus that this piece has.</summary>
    public static void Reveal(QVMainItem made)
    {
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        MenuPanelController.Open<BPItemInfoPanel>(panel =>
        {
            panel.piece = made;
            panel.ShowItem(made.ItemDesign!, buttonAction: null, actionButtonText: "", actionDescription: "");
        }, "BattlePass/BPItemInfoPanel");
    }

    public void ShowItem(ItemDesign design, Action? buttonAction, string actionButtonText, string actionDescription)
    {
        itemDesign = design;
        actionButton.SetActionButton(buttonAction, actionButtonText, actionDescription);
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        trainingResultsPanel.Object.Active = itemDesign?.TrainingDesign != null;
        if (itemDesign?.TrainingDesign is { } training)
            trainingResultsPanel.ShowTrainingResultsPanel(training, charRef: null);
    }
}
