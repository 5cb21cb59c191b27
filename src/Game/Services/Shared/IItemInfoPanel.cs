namespace Quorvane.Game;

/// <summary>A panel that explains an item and may offer to do something with it.</summary>
public interface IItemInfoPanel
{
    void ShowItem(ItemDesign design, Action? buttonAction, string actionButtonText, string actionDescription);
}
