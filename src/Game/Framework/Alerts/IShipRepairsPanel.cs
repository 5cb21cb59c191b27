namespace Quorvane.Game;

/// <summary>The repairs, as the alert hub shows and closes them.</summary>
public interface IShipRepairsPanel
{
    void ShowShipRepairsPanel(Action newCloseAction);
    void HideShipRepairsPanel();
    bool IsOpen();
}
