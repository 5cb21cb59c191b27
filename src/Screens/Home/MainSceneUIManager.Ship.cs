/*
 * Passes selection, room, crew, item, refill and ship calls on to the objects held by Home, the
 * current main scene controller, and keeps no state of its own. The selected room lives in the
 * static HomeScene, while the selected object, the selected character and the touch purchase flag
 * live in Home.selection. Everything but selectedRoom therefore needs a controller to exist when
 * it is used. The calls go through at once with their arguments unchanged, except BuyRoom, which
 * first hands its work to GalaxyTransitionController.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Selecting and handling what is on the ship.</summary>
public sealed partial class MainSceneUIManager
{
    /// <summary>
    /// Static, so it can be read without a display or a controller. Reads go through OrNull and
    /// writes store the value as given, so code that reads HomeScene.selectedRoom directly skips
    /// that null handling.
    /// </summary>
    public static RoomEntity? selectedRoom
    {
        get => HomeScene.selectedRoom.OrNull();
        set => HomeScene.selectedRoom = value;
    }
    /// <summary>
    /// The value belongs to Home.selection. A change made there, for instance by one of the
    /// Deselect methods, shows at the next read, so don't hold on to an earlier result.
    /// </summary>
    [NotCopied]
    public SceneObject? selectedObject
    {
        get => Home.selection.selectedObject.OrNull();
        set => Home.selection.selectedObject = value;
    }
    [NotCopied]
    public CharacterEntity? selectedCharacter
    {
        get => Home.selection.selectedCharacter.OrNull();
        set => Home.selection.selectedCharacter = value;
    }
    [NotCopied]
    public bool purchasingRoomWithTouchInput
    {
        get => Home.selection.purchasingRoomWithTouchInput;
        set => Home.selection.purchasingRoomWithTouchInput = value;
    }
    /// <summary>
    /// This and the next two can't be replaced from here, but they are the selection's own objects,
    /// so changing one changes it for all who use it.
    /// </summary>
    public SceneObject selectionHighlight => Home.selection.selectionHighlight;
    public SceneObject selectionGhostLayerContainer => Home.selection.selectionGhostLayerContainer;
    public SceneObject selectionRadius => Home.selection.selectionRadius;
    public void Deselect(SceneObject? selected) => Home.selection.Deselect(selected);
    public void ClearMouseAttachments() => Home.selection.ClearMouseAttachments();
    public void DeselectRoom(SceneObject? selected, bool resetRoomPos = true) =>
        Home.selection.DeselectRoom(selected, resetRoomPos);
    public void DeselectModule(SceneObject? selected, bool resetModulePos = true) =>
        Home.selection.DeselectModule(selected, resetModulePos);
    public void DeselectItem(SceneObject? selected, bool resetItemPos = true) =>
        Home.selection.DeselectItem(selected, resetItemPos);
    /// <summary>
    /// Both flags default to true and are plain bools side by side. Name the one you change: a
    /// single false given by position turns off resetCrewPos, not reanimateCrew.
    /// </summary>
    public void DeselectCrew(SceneObject? selected, bool resetCrewPos = true, bool reanimateCrew = true) =>
        Home.selection.DeselectCrew(selected, resetCrewPos, reanimateCrew);
    /// <summary>
    /// Takes no room, so the caller can't choose one here. What opens depends on state set
    /// beforehand.
    /// </summary>
    public void OpenRoomProfileMenu() => Home.selection.OpenRoomProfileMenu();
    public void OpenCharacterProfileMenu() => Home.selection.OpenCharacterProfileMenu();

    public void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        Home.rooms.RoomInputEvent(button, type, data);
    /// <summary>
    /// The purchase is a callback, so AtTheShip decides when it runs, and code after this call
    /// can't count on it having started. Home is looked up inside the callback, which gives the
    /// controller of that moment rather than of the call.
    /// </summary>
    public void BuyRoom(RoomDesign roomDesign) =>
        GalaxyTransitionController.AtTheShip(() => Home.rooms.BuyRoom(roomDesign));
    public void StartRoomUpgrade(RoomEntity upgradingRoomEntity, Action? closeAction, RoomDesign upgradeRoomDesign,
            ServerPurchase? serverPurchase, Skin? skin) =>
            Home.rooms.StartRoomUpgrade(upgradingRoomEntity, closeAction, upgradeRoomDesign, serverPurchase, skin);

    public void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        Home.crew.CrewInputEvent(button, type, data);
    /// <summary>
    /// Both callbacks may be null and have the same type, so swapping them still compiles. Check
    /// the order when adding a caller.
    /// </summary>
    public void UpgradeCharacter(CharacterEntity entity, Action? closeAction, Action? cancelAction) =>
        Home.crew.UpgradeCharacter(entity, closeAction, cancelAction);
    public void EjectCrew(CharacterEntity entity, bool playEjectSound) => Home.crew.EjectCrew(entity, playEjectSound);
    public void RefreshCharacterInInventory(QVMainCharacter character) =>
        Home.crew.RefreshCharacterInInventory(character);
    public void StartPrestigeMerge(int prestigeCost, QVServerMessage? error) =>
        Home.crew.StartPrestigeMerge(prestigeCost, error);
    /// <summary>
    /// The error and the character may both be null, and Home.crew has to sort out the cases. The
    /// cost is handed in again here because nothing on this side remembers it from
    /// StartPrestigeMerge.
    /// </summary>
    public void MergedCharacterDownloaded(QVServerMessage? error, QVMainCharacter? mergedCharacter, int prestigeCost) =>
        Home.crew.MergedCharacterDownloaded(error, mergedCharacter, prestigeCost);
    public void MergedCharacterAssetsDownloaded(QVMainCharacter mergedCharacter) =>
        Home.crew.MergedCharacterAssetsDownloaded(mergedCharacter);

    public void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        Home.items.ModuleInputEvent(button, type, data);
    public void EquipmentInputEvent(SceneObject button, PointerKind type, PointerEvent data) =>
        Home.items.EquipmentInputEvent(button, type, data);
    public void SetInventoryEnable(bool enable) => Home.items.SetInventoryEnable(enable);
    public void OpenItemOptionsMenu(EquipmentInventoryItem cell) => Home.items.OpenItemOptionsMenu(cell);
    public void UseItemOnCrew(EquipmentInventoryItem cell, CharacterEntity crew) =>
        Home.items.UseItemOnCrew(cell, crew);
    public void AskToEjectItem(QVMainItem item) => Home.items.AskToEjectItem(item);
    public void AskToEjectEquipment(EquipmentInventoryItem cell) => Home.items.AskToEjectEquipment(cell);

    /// <summary>
    /// Asked of Home.refills at every read. Take it into a local variable when several decisions
    /// must rest on the same number.
    /// </summary>
    public double ShipCurrentHP => Home.refills.ShipCurrentHP;
    public void RefillRoomChargesClicked() => Home.refills.RefillRoomChargesClicked();
    public void RushRefillRoomChargesClicked() => Home.refills.RushRefillRoomChargesClicked();
    public void RepairShipClicked() => Home.refills.RepairShipClicked();
    public void RepairModule() => Home.refills.RepairModule();
    public void PurchaseShip(ShipDesign shipDesign, QVResourceGroup[] cost) =>
        Home.ships.PurchaseShip(shipDesign, cost);
    public void LookAtShipUpgrade() => Home.ships.LookAtShipUpgrade();
    public void RushShipUpgradeClicked() => Home.ships.RushShipUpgradeClicked();
    public void ShipUpgradeComplete() => Home.ships.ShipUpgradeComplete();
}
