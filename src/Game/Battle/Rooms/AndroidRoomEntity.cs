/*
 * Deploys androids from the loaded item, one for each completed room action, while the room
 * design's limit allows it. ChangeItem and the SetItem command both load through WieldItem, and
 * AICheck tells ChooseItem whether the rules may still decide. RoomAction uses up one item and
 * lists the new android; CharacterDeath takes it off the list, which frees its place.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Makes androids.</summary>
public partial class AndroidRoomEntity : ReloadRoomEntity
{
    /// <summary>The rules choose what is loaded. False once an order has chosen.</summary>
    private bool isMissileAI = true;

    [LivesWithOwner] public List<CharacterBattleEntity> activeAndroids { get; } = [];

    public override int DeployCount => activeAndroids.Count;
    /// <summary>
    /// With a Range of 3, a fourth android has to wait until one of the three has died. Without a
    /// design the limit is 0, so CanDo stays false.
    /// </summary>
    public override int MaxDeploy => RoomDesign?.Range ?? 0;

    public override bool CanDo => activeAndroids.Count < MaxDeploy && HasAvailableCrewSlots
        && QVBattleRoom?.AmmoItem is { Quantity: > 0 } && base.CanDo;

    protected override ItemType LoadedType => ItemType.Android;

    protected override QVItem? FindItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank,
        int argument) => ship.FindAndroidItemByConditionTypeParameter(key, highest, rank, argument);
    protected override void ChangeItem(QVBattleItem? item) => WieldItem(item);

    public override void AICheck()
    {
        // The item is chosen before the base check, so that the check sees the current one.
        if (Room != null) ChooseItem(isMissileAI);
        base.AICheck();
    }

    public override void RunCommand(QVCommand command)
    {
        if (command.CommandType != BattleCommandType.SetItem)
        {
            base.RunCommand(command);
            return;
        }
        WieldItem(OrderedItem(command));
        isMissileAI = false;
        IsManualItem = true;
    }

    public void WieldItem(QVBattleItem? item)
    {
        // A change of item before the progress is full withdraws the readiness; at full progress
        // it is left as it was.
        if (!IsFullProgress) isReady = false;
        // Null or an item of another type empties the slot, and CanDo is then false.
        if (QVBattleRoom is { } record) record.AmmoItem = item?.ItemDesign?.ItemType == ItemType.Android ? item : null;
    }

    public override void CharacterDeath(CharacterEntity deadCharacterEntity)
    {
        if (deadCharacterEntity is CharacterBattleEntity android) activeAndroids.Remove(android);
    }

    public override int GetAmmoCount() => Math.Max(0, QVBattleRoom?.AmmoItem?.Quantity ?? 0);

    public override void RoomAction()
    {
        base.RoomAction();
        // Without a character design or a ship the method ends here, before the quantity drops or
        // a use is recorded.
        if (QVBattleRoom?.AmmoItem is not { ItemDesign.CharacterDesign: { } design } item
                || ShipBattleEntity is not { } ship)
            return;
        var android =
            Frames.CreateTemporaryCrew(activeAndroids.Count, this, design, ship, design.MaxCharacterLevel, item.Skin);
        item.Quantity--;
        RecordUserItemUsed(recordDeployment: true);
        RecordAmmoDeployment(ItemType.Android);
        activeAndroids.Add(android);
    }
}
