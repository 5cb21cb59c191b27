using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>A crew member in battle.</summary>
public partial class QVBattleCharacter : QVCharacter
{
    private QVShip? _qvShip;
    private bool? _isAvailable;
    private CharacterReport? _characterReport;
    private QVItem[]? _Items;
    private List<QVItem>? equipped;
    private double hp;

    public QVBattleCharacter() => QVBattleItems = [];

    /// <summary>The distance of the next step, before anything slows it down.</summary>
    [NotXml] public double speed { get; set; } = 1;

    /// <summary>The number of status effects, or hits by fire, that won't affect the crew member.</summary>
    [NotXml] public int PreventStatusCount { get; set; }

    /// <summary>The damage reduction in percent, which lasts for a while.</summary>
    [NotXml] public double _damageReduction { get; set; }

    /// <summary>Frames for which the damage reduction still lasts.</summary>
    [NotXml] public int DamageReductionTimeCount { get; set; }
    [NotXml] public int _walkBonus { get; set; }
    [NotXml] public int _runBonus { get; set; }

    /// <summary>The item from which this android was made; null for all other crew.</summary>
    [NotXml] public QVBattleItem? AndroidItem { get; set; }

    [XmlName("Items")]
    public ObservableCollection<QVBattleItem> QVBattleItems
    {
        get;
        set
        {
            field = value;
            _Items = null;
            value.CollectionChanged += (_, _) => _Items = null;
        }
    }

    [NotXml] public override QVItem[] Items => _Items ??= [.. QVBattleItems];

    /// <summary>The damage reduction, from 0 to 1.</summary>
    public double DamageReduction => DamageReductionTimeCount < 1 ? 0 : _damageReduction / 100;
    public int WalkSpeed => _walkBonus + BattleMath.ToInt(CharacterDesign?.WalkingSpeed ?? 0);
    public int RunSpeed => (CharacterDesign?.RunSpeed ?? 0) + _runBonus;

    public CharacterReport? CharacterReport =>
        _characterReport ??= BattleManager.Instance.currentBattleReport?.GetCharacterReport(ShipId, CharacterId);

    public QVShip? QVShip => _qvShip ??= BattleManager.Instance.currentBattle?.GetBattleShipForID(ShipId);

    /// <summary>
    /// Whether the crew member is on duty. The battle's date counts, so a later run of the battle finds the same crew.
    /// </summary>
    public override bool IsAvailable
    {
        get
        {
            if (BattleManager.Instance.currentBattle is not { } battle)
                return SharedManager.CurrentTime() >= AvailableDate;
            _isAvailable ??= battle.BattleDate >= AvailableDate;
            return _isAvailable.Value;
        }
    }

    /// <summary>Hit points in hundredths, never above the maximum.</summary>
    [NotXml]
    public override double Hp
    {
        get => hp;
        set => hp = Math.Min(value, MaxHp);
    }

    /// <summary>The crew member's gear. Pieces that aren't aboard are left out.</summary>
    [NotXml]
    public override List<QVItem> EquippedItems
    {
        get =>
            equipped ??= QVShip is { } ship ? [.. EquippedItemIds.Select(ship.GetItemByItemId).OfType<QVItem>()] : [];
        set
        {
            equipped = value;
            EquippedItemIds = [.. value.Select(static i => i.ItemId)];
        }
    }

    public bool CanLevelUp
    {
        get
        {
            if (CharacterDesign is not { } design)
            {
                QVSDebug.LogWarning("CanLevelUp: CharacterDesign is null.");
                return false;
            }
            if (QVShip is not { } ship)
            {
                QVSDebug.LogWarning("CanLevelUp: QVShip is null.");
                return false;
            }
            var next = Level + 1;
            return design.MaxCharacterLevel >= next
                && CharacterManager.MaxLevelOn(ship.ShipDesign?.ShipLevel ?? 0) >= next && Xp >= MaxXP;
        }
    }

    public void SetShip(QVShip ship) => _qvShip = ship;
}
