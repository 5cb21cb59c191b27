using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gives items or money to the fleet.</summary>
public sealed partial class DonationMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets them.</summary>
    [PerSession] public static partial bool isVorazirDonation { get; set; }
    [PerSession] public static partial EquipmentInventoryItem? selectedEquipmentItem { get; set; }
}
