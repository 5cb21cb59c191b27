using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Upgrades, other looks, and constructions that end before their time.</summary>
public sealed partial class RoomPlacement
{
    /// <summary>Changes a room's design, or, given its own design, its skin.</summary>
    public void StartRoomUpgrade(RoomEntity upgradingRoomEntity, Action? closeAction, RoomDesign upgradeRoomDesign,
        ServerPurchase? serverPurchase, Skin? skin)
    {
        var isLook = upgradeRoomDesign.RoomDesignId == upgradingRoomEntity.Room?.RoomDesignId;
        if (!UserManager.RequirePermission(may => isLook ? may.canPaint : may.canBuildRoom)) return;
        closeAction?.Invoke();
        if (serverPurchase?.error is { } error)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        if (upgradingRoomEntity is not RoomMainEntity { Room: { Locked: false } room } entity
                || Ship.OrNull() is not { } ship)
            return;
        if (isLook)
            UserManager.Instance.SetSkin(SkinType.RoomSkin, room.RoomId, skin?.SkinSetId ?? 0, skin?.SkinId ?? 0,
                AlertController.ReloadOnFailure);
        else RoomManager.Instance.UpgradeRoom(room.RoomId, upgradeRoomDesign.RoomDesignId,
            AlertController.ReloadOnFailure);
        // The room's goods are collected after the price is paid, which makes space for them in the stores.
        entity.CollectResources(animate: false, notifyServer: false, updateResources: true, checkCapacity: true);
        RoomManager.ReplaceRoomNew(ship.QVShip, entity, upgradeRoomDesign, constructing: true, isMainSceneEntity: true,
            skin?.SkinId ?? 0);
        DeselectAndRefresh();
    }

    /// <summary>Ends a construction without its result. Half of the price comes back.</summary>
    public void CancelConstruction(RoomMainEntity entity)
    {
        if (entity.Room is not { Locked: false, constructing: true } room
                || !UserManager.RequirePermission(static may => may.canBuildRoom))
            return;
        AlertController.ShowOptionPanel("Cancel Construction".Translate(),
            "You get half the price back. Do you want to cancel this construction?".Translate(), yes =>
            {
                if (!yes || room is not { Locked: false, constructing: true }) return;
                RoomManager.Instance.CancelRoomConstruction(room, error =>
                {
                    if (error != null) AlertController.ShowRefusal(error);
                    else if (Hud.IsAlive())
                    {
                        // The player may have selected something else by now.
                        if (Hud.selectedObject == entity.Object) Hud.Deselect(entity.Object);
                        Hud.UpdateAllResourcePanels();
                    }
                });
            });
    }

    /// <summary>Finishes a construction for premium currency; the last minutes are free.</summary>
    public static void RushConstruction(RoomMainEntity entity, Action? then = null)
    {
        if (entity.Room is { Locked: false, constructing: true } room
            && UserManager.RequirePermission(static may => may.canSpeedUpBuild))
            RoomManager.Instance.ConfirmNewBuildRushRoom(entity, RushPrice(room), then);
    }

    public static QVResourceGroup RushPrice(QVRoom room) =>
        SharedManager.RushPrice(room.ConstructionTimeRemaining, Haste.Construction).ToVorazirObject();
}
