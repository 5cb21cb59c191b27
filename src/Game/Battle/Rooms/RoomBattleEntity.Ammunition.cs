namespace Quorvane.Game;

/// <summary>Ammunition and charges of a room. Which item it loads is chosen in <c>ItemRules.cs</c>.</summary>
public partial class RoomBattleEntity
{
    /// <summary>Places before and after all items, in the order of <see cref="AmmoAt(int)"/>.</summary>
    private static readonly (int Root, int Index) BeforeFirst = (int.MinValue, -1),
        AfterLast = (int.MaxValue, int.MaxValue);

    /// <summary>The number of items of each kind with which the room is rearmed.</summary>
    private readonly Dictionary<int, int> maxAmmoDict = [];

    /// <summary>Factors for the damage of the next volleys.</summary>
    protected Queue<double> damageBonusQueue { get; } = [];

    protected bool WorksByCharges =>
        RoomDesign is { } design && (design.RefillCost.Count > 0 || design.ManufactureType == ItemType.Capacity);

    /// <summary>
    /// The n-th kind of ammunition for this room that its own ship holds, from 0. Upgrades of the same item are listed
    /// together, the oldest first.
    /// </summary>
    public QVItem? AmmoAt(int index) => AmmoAt(RoomDesign?.ManufactureType ?? ItemType.None, index);

    protected QVItem? AmmoAt(ItemType type, int index)
    {
        if (RoomDesign is not { } design || shipEntity is not { QVShip: { } ship }) return null;
        // Rules ask in every step, so nothing is sorted: each round finds the item that follows the last one.
        var items = ship.Items;
        var last = BeforeFirst;
        QVItem? found = null;
        for (var round = 0; round <= index; round++)
        {
            found = null;
            var next = AfterLast;
            for (var i = 0; i < items.Length; i++)
            {
                if (items[i] is not { ItemDesign: { } kind } item || item.ShipId != ship.ShipId
                        || kind.ItemType != type || kind.Rank != design.ItemRank)
                    continue;
                var place = (kind.RootItemDesignId, i);
                if (place.CompareTo(last) > 0 && place.CompareTo(next) < 0)
                {
                    next = place;
                    found = item;
                }
            }
            if (found == null) return null;
            last = next;
        }
        return found;
    }

    /// <summary>
    /// What is left of a kind of ammunition, counted as by <see cref="AmmoAt(int)"/>, or of charges. Without such a
    /// kind the loaded one counts.
    /// </summary>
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

    /// <summary>
    /// Gives the room back the item or the charge of a craft that has returned. The report counts a charge as used once
    /// more.
    /// </summary>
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
            if (Report is { } report) report.chargesUsed++;
        }
        UpdateUI();
    }

    /// <summary>Reports a missile as used. Craft and androids are reported as used when they are lost.</summary>
    public void RecordUserItemUsed(bool recordDeployment)
    {
        var item = QVBattleRoom?.AmmoItem;
        if (recordDeployment && item?.ItemReport is { } deployed) deployed.quantityDeployed++;
        if (Report is not { } report || item?.ItemDesign?.ItemType != ItemType.Missile) return;
        report.missilesUsed++;
        if (item.ItemReport is { } used) used.quantityUsed++;
    }

    public void RecordAmmoDeployment(ItemType type)
    {
        if (Report is not { } report) return;
        if (type == ItemType.Missile) report.missilesDeployed++;
        else if (type == ItemType.Craft) report.craftsDeployed++;
        else if (type == ItemType.Android) report.androidsDeployed++;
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
