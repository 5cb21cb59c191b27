using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The button that leads to the room's next level.</summary>
public sealed partial class RoomMenuPanel
{
    public CostButton roomMenuUpgradeRoomButton = null!;
    private bool upgrading;

    public void UpgradeRoom()
    {
        if (Room is not { } room || !CanChange(room)) return;
        // An item may have opened this panel without selecting the room, which the shop expects.
        MainSceneUIManager.selectedRoom = selectedRoomEntity;
        roomMenuUpgradeRoomButton.Interactable = false;
        upgrading = true;
        RoomShopMenuPanel.OpenUpgrades(room);
    }

    /// <summary>Enables the upgrade button again when the shop above has closed.</summary>
    public override void OnMenuPanelFocus(bool isFocused)
    {
        if (!isFocused || !upgrading) return;
        roomMenuUpgradeRoomButton.Interactable = true;
        upgrading = false;
    }

    /// <summary>One thing at a time: what is being built or bought can't become anything else.</summary>
    private static bool CanChange(QVRoom room) => room is { Locked: false, constructing: false };

    private void ShowUpgradeButton(QVRoom room, RoomDesign now)
    {
        var candidates = Designs.All<RoomDesign>()
            .Where(design => RoomUpgrades.Follows(now, design) && design.RequirementsMet).ToArray();
        var level = ShipManager.Instance.PlayerShip?.ShipDesign?.ShipLevel ?? 0;
        var isLocked = CurrentPlayer.Instance.User?.UserType != UserType.Mission
            && candidates.All(design => design.MinShipLevel > level);
        roomMenuUpgradeRoomButton.Interactable = candidates.Length > 0 && !isLocked && CanChange(room);
        var text = (candidates.Length, isLocked) switch
        {
            (0, _) => "Max Level",
            (_, true) => "Upgrade Ship",
            _ => "Upgrade",
        };
        roomMenuUpgradeRoomButton.ShowText(text.Translate().Capitals());
        TutorialObject.Mark(roomMenuUpgradeRoomButton.Object, TutorialStep.DescripUpgradeBedroom);
        GuideObject.Mark(roomMenuUpgradeRoomButton.Object, GuideEvent.ProfileUpgradeButtonClicked,
            GuideController.Instance.LeadsTo(selectedRoomEntity));
    }
}
