using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fires missiles that it holds, or the shells of a cannon.</summary>
public partial class MissileRoomEntity : WeaponRoomEntity
{
    /// <summary>The rules choose what is loaded. False once an order has chosen.</summary>
    private bool isMissileAI = true;

    /// <summary>Missiles of this room that are on their way. Beams aren't among them.</summary>
    [LivesWithOwner] public List<MissileEntity> deployedMissiles { get; } = new(16);

    protected override ItemType LoadedType => ItemType.Missile;

    public override int GetAmmoCount() => Math.Max(0, QVBattleRoom?.AmmoItem?.Quantity ?? 0);

    /// <summary>Follows the rules for what is loaded. A volley that has fired a shot is finished first.</summary>
    public override void AICheck()
    {
        if (Room != null && (volley < 1 || volley == QVBattleRoom?.MissileDesign?.Volley)) ChooseItem(isMissileAI);
        base.AICheck();
    }

    public override void ManualSetAmmo(QVBattleItem? item)
    {
        isMissileAI = false;
        WieldMissile(item);
    }

    public override void FireWeapon()
    {
        if (Shoot(CurrentAttackedRoom!) is not { } missile) return;
        ShipBattleEntity!.deployedMissiles.Add(missile);
        if (missile.missileDesign!.FlightType != FlightType.Immediate) deployedMissiles.Add(missile);
        RecordAmmoDeployment(ItemType.Missile);
        CountShot();
    }

    public override void HandleRemovedMissile(MissileEntity missile) => deployedMissiles.Remove(missile);

    protected override QVItem? FindItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank,
        int argument) => ship.FindMissileItemByConditionTypeParameter(key, highest, rank, argument);

    /// <summary>Loads other ammunition. Two kinds with the same missile count as one.</summary>
    protected override void ChangeItem(QVBattleItem? item)
    {
        if (!_isActivating && (item == null
                || QVBattleRoom?.AmmoItem?.ItemDesign?.MissileDesignId != item.ItemDesign?.MissileDesignId))
            WieldMissile(item);
    }
}
