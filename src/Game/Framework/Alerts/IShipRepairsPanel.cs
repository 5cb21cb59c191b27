namespace Quorvane.Game;

// Panels of single features that the alert hub shows.

public interface IShipRepairsPanel
{
    void ShowShipRepairsPanel(Action newCloseAction);
    void HideShipRepairsPanel();
    bool IsOpen();
}
