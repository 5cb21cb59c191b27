using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room that shoots at craft in its range.</summary>
public partial class AntiCraftRoomEntity : WeaponRoomEntity
{
    private const int TARGET_CHECK_COOLDOWN = 5;

    /// <summary>The craft in range, by their ids.</summary>
    [LivesWithOwner] private readonly List<CraftInterface> targetCraftArray = [];

    /// <summary>The frame of the last search for targets; 0 allows a new one at once.</summary>
    private int lastTargetCheckFrame;

    [LivesWithOwner] public CraftInterface? targetCraft { get; set; }
    public AntiCraftTargetMode CurrentTargetMode { get; private set; }

    public override bool BlockedByCloak => ShipBattleEntity is { Cloaking: true };

    /// <summary>
    /// Whether the room can fire. A room without a target looks for one when it is asked, so only steps may do it.
    /// </summary>
    public override bool CanShoot
    {
        get
        {
            var isArmed = QVBattleRoom?.MissileDesign != null;
            if (targetCraft == null) SelectTargetCraft(ignoreTargetCraft: true, ignoreFrameCheck: false);
            // A volley that has begun goes on without a target.
            if (targetCraft is not { HostEntity: { } squadron }) return volley < maxVolley && isArmed;
            return squadron.InUse && squadron.sourceEntity.OwnerId != OwnerId && isArmed;
        }
    }

    public override void RunActions()
    {
        if (BlockedByCloak)
        {
            targetCraft = null;
            lastTargetCheckFrame = 0;
        }
        base.RunActions();
    }

    public override void RunCommand(QVCommand command)
    {
        base.RunCommand(command);
        if (!_isActivating && command.CommandType == BattleCommandType.SetTargetMode)
            SetAntiCraftTargetMode((AntiCraftTargetMode)command.Parameter, isManual: true);
    }

    public void SetAntiCraftTargetMode(AntiCraftTargetMode mode, bool isManual)
    {
        if (mode == CurrentTargetMode) return;
        CurrentTargetMode = mode;
        targetCraft = null;
        lastTargetCheckFrame = 0;
        targetCraftArray.Clear();
        IsManualTargeting |= isManual;
    }

    /// <summary>
    /// Sets the mode by which targets are chosen. The last rule that holds decides; one that keeps the target ends the
    /// scan.
    /// </summary>
    public override void TargetEventChoose()
    {
        foreach (var rule in Room!.targetActionList)
        {
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.TargetCurrentTarget) return;
            if (action.ActionTypeKey == ActionKeys.SetTargetMode)
                SetAntiCraftTargetMode((AntiCraftTargetMode)action.ActionTypeParameterValue, isManual: false);
        }
    }

    /// <summary>
    /// The index of the rule that always decides instead of the one at <paramref name="place"/>, or
    /// <see cref="RuleTurns.None"/>.
    /// </summary>
    public static int Overruling(IReadOnlyList<QVAIAction> rules, int place)
    {
        for (var i = 0; i < place; i++)
        {
            if (Does(i, ActionKeys.TargetCurrentTarget) && RuleTurns.IsImpliedBy(rules[i], rules[place])) return i;
        }
        if (!Does(place, ActionKeys.SetTargetMode)) return RuleTurns.None;
        var last = RuleTurns.None;
        for (var i = place + 1; i < rules.Count && !Does(i, ActionKeys.TargetCurrentTarget); i++)
        {
            if (Does(i, ActionKeys.SetTargetMode) && RuleTurns.IsImpliedBy(rules[i], rules[place])) last = i;
        }
        return last;

        bool Does(int rule, string key) => rules[rule].ActionTypeDesign?.ActionTypeKey == key;
    }

    public override void Attack()
    {
        SetDamageMod();
        for (var shots = ShotsNow; shots > 0; shots--)
        {
            if (volley == maxVolley || targetCraft == null)
                SelectTargetCraft(ignoreTargetCraft: true, ignoreFrameCheck: true);
            if (targetCraft is { HostEntity.InUse: true } aimed) ShootAt(aimed);
            volley--;
        }
        targetCraftArray.Clear();
    }

    private void ShootAt(CraftInterface aimed)
    {
        shotsInVolley++;
        var missile = QVBattleRoom!.MissileDesign!;
        if (shotsInVolley <= 1 && maxVolley != 1) targetedEntities.Clear();
        else if (ChooseNextTarget(aimed, missile.ExplosionType) is { } other) aimed = other;
        else return;
        targetedEntities.Add((GameEntity)aimed);
        if (missile.Metadata is { DisableFiring: true }) return;
        if (aimed is CraftEntity { craftParts: [var first, ..] }) aimed = first;
        if (Shoot((GameEntity)aimed) is not { } shot) return;
        // The volley's damage factor is used up, but doesn't count for craft.
        shot.bonusDamage = 1;
        if (missile is { MissileType: MissileType.Laser, FlightType: FlightType.Immediate } && !Frames.frameSkipping)
            shot.ChangeColor(new Color(1, 0, 0));
    }

    /// <summary>
    /// The craft for the next shot of a volley. Null if each has already been hit, and the shots may hit each only
    /// once.
    /// </summary>
    private CraftInterface? ChooseNextTarget(CraftInterface aimed, ExplosionType type)
    {
        if (type is not (ExplosionType.Random or ExplosionType.RandomUnique or ExplosionType.RandomOnce)) return aimed;
        if (targetCraftArray.Count == 0) SelectTargetCraft(ignoreTargetCraft: true, ignoreFrameCheck: true);
        if (type == ExplosionType.Random) return PickRandom(targetCraftArray, shotsInVolley) ?? aimed;
        if (!BattleEffectsController.TryContinueVolley(type, targetedEntities, targetCraftArray.Count)) return null;
        var free = Frames.Lists.CraftTargets.New();
        foreach (var craft in targetCraftArray)
        {
            if (!targetedEntities.Contains((GameEntity)craft)) free.Add(craft);
        }
        return PickRandom(free, index: 0) ?? aimed;
    }

    private CraftInterface? PickRandom(List<CraftInterface> crafts, int index) =>
        crafts.Count == 0
            ? null
            : BattleFrameController.At(crafts,
                Frames.GetRandomNumberWithCurrentFrame(crafts.Count, shotsInVolley, index));

    /// <summary>Finds the craft in range, and aims at the one that the mode prefers.</summary>
    /// <param name="ignoreTargetCraft">False keeps a target that is still in range.</param>
    /// <param name="ignoreFrameCheck">False does nothing for some frames after the last search.</param>
    private void SelectTargetCraft(bool ignoreTargetCraft, bool ignoreFrameCheck)
    {
        var now = Frames.currentFrame;
        if (!ignoreFrameCheck && now - lastTargetCheckFrame <= TARGET_CHECK_COOLDOWN) return;
        if (targetCraft is { } current)
        {
            if (!IsInRange(DistanceTo(current))) targetCraft = null;
            else if (!ignoreTargetCraft)
            {
                CheckRotate();
                lastTargetCheckFrame = now;
                return;
            }
        }
        targetCraftArray.Clear();
        lastTargetCheckFrame = now;
        CraftEntity? best = null;
        var bestValue = 0.0;
        var candidates = Frames.GetCandidateTargetCraftOfTargetShip(ShipBattleEntity!.enemyShipEntity);
        foreach (var craft in candidates)
        {
            var distance = DistanceTo(craft);
            if (!craft.IsAlive || !IsInRange(distance)) continue;
            targetCraftArray.Add(craft);
            // The smallest value wins; in a tie, the first one.
            var value = CurrentTargetMode switch
            {
                AntiCraftTargetMode.Furthest => -distance,
                AntiCraftTargetMode.Weakest => craft.QVCraft.Hp,
                AntiCraftTargetMode.Strongest => -craft.QVCraft.Hp,
                _ => distance,
            };
            if (best == null || value < bestValue)
            {
                best = craft;
                bestValue = value;
            }
        }
        if (candidates.Count > 0 && (ignoreTargetCraft || targetCraft == null)) targetCraft = best;
        CheckRotate();
    }

    private bool IsInRange(float distance) =>
        RoomDesign is { } design && distance >= design.MinRange && distance <= design.Range;

    private float DistanceTo(CraftInterface craft)
    {
        var (own, other) = (PositionInWorld, craft.HostEntity.Position);
        float dx = (float)own.x - (float)other.x, dy = (float)own.y - (float)other.y;
        return MathF.Sqrt(dx * dx + dy * dy);
    }

    /// <summary>Turns the gun towards its target.</summary>
    private void CheckRotate()
    {
        if (Frames.isUnseen || targetCraft is not { } craft || !exterior.IsAlive()
                || Room is not { AssignedPower: > 0 })
            return;
        var way =
            new Vector2((float)craft.Position.x - exterior.Position.X, (float)craft.Position.y - exterior.Position.Y);
        exterior.LocalRotation = MathF.Atan2(way.Y, way.X) * Vector2Double.DegreesPerRadian
            - (ShipBattleEntity!.isFlipped ? 180 : 0);
    }
}
