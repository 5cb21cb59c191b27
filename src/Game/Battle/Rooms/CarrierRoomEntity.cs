using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Launches squadrons of craft, including those that it has called home.</summary>
public partial class CarrierRoomEntity : WeaponRoomEntity
{
    /// <summary>A squadron that has come home flies again after a quarter of the carrier's reload.</summary>
    private const int RelaunchShare = 4;

    private readonly List<RelaunchingCraft> relaunchingCrafts = [];

    /// <summary>The rules choose what is loaded. False once an order has chosen.</summary>
    private bool isCraftAI = true;

    [LivesWithOwner] public List<CraftEntity> crafts { get; } = new(8);

    /// <summary>
    /// The number of squadrons that the carrier has launched. One that flies again isn't counted twice.
    /// </summary>
    public int launchIndex { get; set; }

    public override int DeployCount => crafts.Count + relaunchingCrafts.Count;
    public override int MaxDeploy => RoomDesign?.Range ?? 0;
    public override bool BlockedByCloak => ShipBattleEntity is { Cloaking: true };

    public override bool CanShoot => TargetRoom is { Id: not 0 } && !BlockedByCloak && DeployCount < MaxDeploy
        && (QVBattleRoom?.CraftDesign != null || QVBattleRoom?.AmmoItem is { Quantity: > 0 });

    /// <summary>
    /// The carrier's target. Squadrons that are out take it over, unless they choose their own. If it is removed,
    /// squadrons that ram keep theirs.
    /// </summary>
    [LivesWithOwner, NotCopied]
    public override RoomBattleEntity? TargetRoom
    {
        get => base.TargetRoom;
        set
        {
            base.TargetRoom = value;
            foreach (var squadron in crafts)
            {
                // The squadron's own design counts: the store may be empty or hold another kind by now.
                var design = squadron.QVCraft.CraftDesign;
                var choosesItself = design == null || design.CraftTargetType == CraftTargetType.Random;
                var keepsTarget = value == null && design?.CraftAttackType == CraftAttackType.Kamikaze;
                if (choosesItself || keepsTarget) continue;
                squadron.targetRoom = value;
                foreach (var child in squadron.childCrafts) child.targetRoom = value;
            }
        }
    }

    public override int GetAmmoCount() => Math.Max(0, QVBattleRoom?.AmmoItem?.Quantity ?? 0);

    private CraftDesign? LoadedDesign =>
        QVBattleRoom?.AmmoItem is { } item ? item.ItemDesign?.CraftDesign : QVBattleRoom?.CraftDesign;

    protected override ItemType LoadedType => ItemType.Craft;

    protected override QVItem? FindItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank,
        int argument) => ship.FindCraftItemByConditionTypeParameter(key, highest, rank, argument);

    /// <summary>
    /// Follows the rules for what is loaded. A volley that has launched a squadron is finished first.
    /// </summary>
    public override void AICheck()
    {
        base.AICheck();
        if (Room != null && (volley < 1 || volley == QVBattleRoom?.CraftDesign?.Volley)) ChooseItem(isCraftAI);
    }

    public override void ManualSetAmmo(QVBattleItem? item)
    {
        isCraftAI = false;
        WieldCraft(item);
    }

    public override void BattleEvent()
    {
        Relaunch();
        base.BattleEvent();
    }

    public override void Attack()
    {
        SetDamageMod();
        for (var shots = ShotsNow; shots > 0; shots--)
        {
            if (CurrentAttackedRoom is { } target && LoadedDesign is { } design)
            {
                launchIndex++;
                shotsInVolley++;
                Launch(target, design, shotsInVolley, maxVolley, QVBattleRoom!.AmmoItem, ShotFactor);
            }
            volley--;
        }
    }

    protected override void ChangeItem(QVBattleItem? item)
    {
        if (!_isActivating && (item == null || QVBattleRoom?.AmmoItem?.ItemDesignId != item.ItemDesignId))
            WieldCraft(item);
    }

    /// <summary>Notes a squadron that has come home. It flies again after a while.</summary>
    public void RelaunchCraft(CraftDesign craftDesign, QVBattleItem? ammoItem)
    {
        var reload = RoomDesign?.ReloadTime ?? 0;
        // A squadron whose item has no reload factor flies again at once.
        if (ammoItem?.ItemDesign is { ReloadModifier: var modifier })
            reload = modifier == 0 ? 0 : reload * 100 / modifier;
        relaunchingCrafts.Add(new(craftDesign, reload / RelaunchShare));
    }

    private void Relaunch()
    {
        for (var i = 0; i < relaunchingCrafts.Count; i++)
        {
            var waiting = relaunchingCrafts[i];
            if (waiting.timer >= 1)
            {
                waiting.timer--;
                continue;
            }
            relaunchingCrafts.RemoveAt(i);
            i--;
            Launch(CurrentAttackedRoom ?? TargetRoom, waiting.craftDesign, shot: 0, volleySize: 1, item: null,
                damageMod: 1);
        }
    }

    private void Launch(RoomBattleEntity? target, CraftDesign design, int shot, int volleySize, QVBattleItem? item,
        double damageMod)
    {
        crafts.Add(BattleController.Instance!.effects.AttackFromRoomWithCraft(this, target, design, shot, volleySize,
            item, damageMod));
        RecordAmmoDeployment(ItemType.Craft);
    }

    [StepState]
    private sealed class RelaunchingCraft(CraftDesign craftDesign, int timer)
    {
        public CraftDesign craftDesign { get; } = craftDesign;
        public int timer { get; set; } = timer;
    }
}
