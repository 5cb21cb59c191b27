namespace Quorvane.Game;

/// <summary>Ammunition and charges of a room.</summary>
public partial class RoomBattleEntity
{
    /// <summary>The number of items of each kind with which the room is rearmed.</summary>
    private readonly Dictionary<int, int> maxAmmoDict = [];

    /// <summary>Factors on the damage of the next volleys.</summary>
    protected Queue<double> damageBonusQueue { get; } = [];

    protected bool WorksByCharges =>
        RoomDesign is { } design && (design.RefillCost.Count > 0 || design.ManufactureType == ItemType.Capacity);

    /// <summary>
    /// The n-th kind of ammunition for this room that its own ship holds,
    /// from 0. Lines of upgrades stand together, the oldest first.
    /// </summary>
    public QVItem? AmmoAt(int index) => AmmoAt(RoomDesign?.ManufactureType ?? ItemType.None, index);

    protected QVItem? AmmoAt(ItemType type, int index)
    {
        if (RoomDesign is not { } design || shipEntity is not { QVShip: { } ship } || index < 0) return null;
        var (items, last) = (ship.Items, (Root: int.MinValue, At: -1));
        QVItem? found = null;
        for (; index >= 0; index--)
        {
            found = null;
            var best = (Root: int.MaxValue, At: int.MaxValue);
            for (var at = 0; at < items.Length; at++)
            {
                if (items[at] is not { ItemDesign: { } kind } item || item.ShipId != ship.ShipId
                        || kind.ItemType != type || kind.Rank != design.ItemRank)
                    continue;
                var place = (kind.RootItemDesignId, at);
                if (place.CompareTo(last) > 0 && place.CompareTo(best) < 0)
                {
                    best = place;
                    found = item;
                }
            }
            if (found == null) return null;
            last = best;
        }
        return found;
    }

    public int GetRemainingAmmo(int argument) =>
        WorksByCharges ? Room?.CapacityUsed ?? 0 : (AmmoAt(argument) ?? QVBattleRoom?.AmmoItem)?.Quantity ?? 0;

    public int GetMaxAmmo(int argument)
    {
        if (WorksByCharges) return RoomDesign!.Capacity;
        return AmmoAt(argument) is { } item
            ? maxAmmoDict.GetValueOrDefault(item.ItemDesignId)
            : QVBattleRoom?.AmmoItem?.Quantity ?? 0;
    }

    public virtual int GetAmmoCount() => 0;

    /// <summary>Called when one of the room's shots has left the battle.</summary>
    public virtual void HandleRemovedMissile(MissileEntity missile) { }

    /// <summary>Gives the room back the item or the charge of a craft that has returned.</summary>
    public void RestoreAmmo(QVBattleItem? item)
    {
        if (item != null)
        {
            item.Quantity++;
            RecordUserItemUsed(recordDeployment: false);
        }
        else if (WorksByCharges)
        {
            Room!.CapacityUsed++;
            if (Report is { } told) told.chargesUsed++;
        }
        UpdateUI();
    }

    public void RecordUserItemUsed(bool recordDeployment)
    {
        var item = QVBattleRoom?.AmmoItem;
        if (recordDeployment && item?.ItemReport is { } deployed) deployed.quantityDeployed++;
        if (Report is not { } told || item?.ItemDesign?.ItemType != ItemType.Missile) return;
        told.missilesUsed++;
        if (item.ItemReport is { } used) used.quantityUsed++;
    }

    public void RecordAmmoDeployment(ItemType type)
    {
        if (Report is not { } told) return;
        if (type == ItemType.Missile) told.missilesDeployed++;
        else if (type == ItemType.Craft) told.craftsDeployed++;
        else if (type == ItemType.Android) told.androidsDeployed++;
    }

    public void AddDamageModToQueue(double bonus, int instances, bool allowStacking)
    {
        if (damageBonusQueue.Count > 0 && !allowStacking) return;
        for (var i = 0; i < instances; i++) damageBonusQueue.Enqueue(bonus + 1);
    }

    private void InitializeMaxAmmoDictionary()
    {
        maxAmmoDict.Clear();
        foreach (var stock in SharedManager.ParseRewardStrings(Room?.TargetManufactureString ?? ""))
            maxAmmoDict[stock.resourceId] = maxAmmoDict.GetValueOrDefault(stock.resourceId) + stock.quantity;
    }
}
