namespace Quorvane.Game;

/// <summary>
/// The kind of a reminder. There is at most one for a kind and an identifier; the numbers are stored in files.
/// </summary>
public enum NotificationType
{
    None = 0, Resource = 1, UpgradeRoom = 2, UpgradeShip = 3, HealShip = 4, Dropship = 5, FirstPurchaseSale = 6,
    Training = 7, Travel = 8,
}
