using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A room that takes part in a battle, and its turn in each step. Special kinds of rooms derive from it.
/// </summary>
public partial class RoomBattleEntity : RoomEntity, BattleEntityInterface
{
    private bool _isAlive = true;

    [NotState] private readonly Vector2Double placeInWorld = new(0, 0);

    /// <summary>The room is about to act, and is waiting out its design's delay.</summary>
    protected bool _isActivating { get; set; }

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public QVBattleRoom? QVBattleRoom => Room as QVBattleRoom;
    protected RoomReport? Report => QVBattleRoom?.RoomReport;

    public List<QVCommand> Commands { get; set; } = [];
    public bool InBattle { get; set; }
    public bool IsManualTargeting { get; set; }
    public bool IsManualPower { get; set; }
    public bool IsManualItem { get; set; }
    public bool IsHealing { get; set; }
    [NotState] public bool ShouldUpdateUI { get; set; }

    // How many rules of each list are skipped. They are counted again in every step.
    public int skipTargetCommands { get; set; }
    public int skipItemCommands { get; set; }
    public int skipPowerCommands { get; set; }

    public bool isSuperweapon { get; private set; }

    /// <summary>False once the room has lost its power, until it gets some again.</summary>
    public bool isWorking { get; set; } = true;

    /// <summary>A volley is under way.</summary>
    public bool hasActivated { get; set; }

    /// <summary>Frames until a delayed activation.</summary>
    public int activateDelay { get; set; }

    [LivesWithOwner] public virtual RoomBattleEntity? TargetRoom { get; set; }
    [LivesWithOwner] public virtual RoomBattleEntity? DesiredTargetRoom { get; set; }

    /// <summary>The hacker room at which the next volley aims, or to which the next boarders are sent.</summary>
    [LivesWithOwner] public RoomBattleEntity? ForcedTargetRoom { get; set; }

    /// <summary>The frame of the last blast that was shown; −1 before the first.</summary>
    [NotState] public int lastFrameHit { get; set; } = -1;

    /// <summary>The beam that lasts through a volley.</summary>
    public FrameAnimation? volleyAnimation { get; set; }

    /// <summary>Ends the beam after the volley's last shot, or when the volley is broken off.</summary>
    public void EndVolleyAnimation()
    {
        volleyAnimation.OrNull()?.Loops = false;
        volleyAnimation = null;
    }

    /// <summary>The room's centre in the world, wherever the ship is drawn. The next call overwrites it.</summary>
    public override Vector2Double PositionInWorld
    {
        get
        {
            if (shipEntity is not ShipBattleEntity ship) return base.PositionInWorld;
            var half = Grid.GRID_WIDTH / 2;
            placeInWorld.Set(ship.Position.x + Position.x + Width / 2 - half,
                ship.Position.y + Position.y - Height / 2 + half);
            return placeInWorld;
        }
    }

    /// <summary>
    /// Whether the room isn't destroyed. Setting it also changes the room's record and look. Setting it to false can
    /// set off abilities of the crew inside at once, so its place in a step matters.
    /// </summary>
    [NotCopied]
    public override bool IsAlive
    {
        get => _isAlive;
        set
        {
            _isAlive = value;
            DestroyRoom(destroy: !value);
        }
    }

    /// <summary>False only for a breached or invulnerable room, not for a destroyed, paused or unpowered one.</summary>
    public bool CanFunction => InvulnerableCount < 1 && DisableCount < 1;

    // Every turn asks both. The interface would have to ask the room for its counters.
    public bool IsPaused => PauseCount > 0;
    public bool IsDisabled => DisableCount > 0;

    public bool CanBeTargeted => InvulnerableCount < 1 && ShipBattleEntity is not { Cloaking: true };
    public bool CanBeSelected =>
        Room is { RoomStatus: RoomStatus.Normal } && RoomDesign is { RoomType: not RoomType.Reactor } design
        && (design.ServerMaxPowerGenerated >= 1 || design.ServerMaxSystemPower >= 1);
    public virtual bool BlockedByCloak => false;

    /// <summary>Whether the room is of a category and type; None stands for any.</summary>
    /// <param name="ignoreMaxHp">Includes rooms without hit points of their own.</param>
    public bool IsOf(CategoryType category, RoomType type, bool includeDestroyed, bool ignoreMaxHp) =>
        Room is { } record && (type == RoomType.None || record.RoomType == type)
        && (category == CategoryType.None || record.CategoryType == category)
        && (ignoreMaxHp || record.MaxHp > 0) && (includeDestroyed || record.Hp > 0);

    [NotCopied] public double Hp { get => Room?.Hp ?? 0; set => Room!.Hp = value; }
    public double MaxHp => Room?.MaxHp ?? 0;
    public double StartingHp => MaxHp;
    public double VisualHp => Math.Max(0, Hp / 100);
    public double VisualMaxHp => MaxHp / 100;
    public int TotalDefenceBonus => Room?.TotalDefenceBonus ?? 0;
    public double DamageReduction => (1 - 100.0 / (TotalDefenceBonus + 100)) * 100;
    int BattleEntityInterface.AssignedPower => Room?.AssignedPower ?? 0;
    int BattleEntityInterface.MaxSystemPower => RoomDesign?.ServerMaxSystemPower ?? 0;
    int BattleEntityInterface.MaxPowerGenerated => RoomDesign?.ServerMaxPowerGenerated ?? 0;
    int BattleEntityInterface.TypeInt => (int)(Room?.RoomType ?? default);
    int BattleEntityInterface.CategoryInt => (int)(Room?.CategoryType ?? default);
    public virtual int TotalPowerGenerated => (Room?.MaxPowerGeneratable ?? 0) / 100;

    public virtual int DeployCount => 0;
    public virtual int MaxDeploy => 0;

    public override string ModulePrefabPathString => "ModulePrefabBattle";

    public void InitializeAsSuperweapon() => isSuperweapon = true;

    /// <summary>Readies the room before the first step.</summary>
    public virtual void PrepareForBattle()
    {
        if (Room?.CategoryType == CategoryType.Superweapon) InitializeAsSuperweapon();
        InitializeMaxAmmoDictionary();
        NoteStock();
        foreach (var module in modules) (module as ModuleBattleEntity)?.PrepareForBattle();
    }

    public virtual void PassiveStatusCheck()
    {
        if (BurningCount > 0 && Frames.currentFrame % BattleFrameController.FRAME_SIZE == 0)
        {
            FireDamage();
            FireAnimation();
        }
        else if (BurningCount < 1) EndFireAnimation();
        if (PoisonCount > 0)
        {
            foreach (var member in CrewInRoom())
            {
                if (!member.IsInvulnerable) member.TakePoisonEffect(2 * PoisonCount, source: null);
            }
        }
        BurningCount = Math.Max(BurningCount - 1, 0);
        if (PoisonCount != 0) PoisonCount = Math.Max(PoisonCount - 1, 0);
        if (SlowCount != 0) SlowCount = Math.Max(SlowCount - 1, 0);
        if (WeakenCount != 0) WeakenCount = Math.Max(WeakenCount - 1, 0);
        if (HackCount != 0) HackCount = Math.Max(HackCount - 1, 0);
        if (BreakCount != 0) BreakCount = Math.Max(BreakCount - 1, 0);
        RunCooldown();
    }

    public virtual void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        var pause = PauseCount;
        if (pause > 0) PauseCount = pause - 1;
        if (pause > 0 || isFrozen) SetFreezeAnimation(pause > 0);
        CheckRoomBattleEffects();
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity { Item.ItemDesign.IsDestroyed: false } working) working.RunTimers();
        }
    }

    public virtual void RunNextFrame()
    {
        if (updateReloadModifier)
        {
            CalculateReloadModifier();
            updateReloadModifier = false;
        }
        CheckTutorial();
        if (Room?.RoomStatus == RoomStatus.Normal)
        {
            skipPowerCommands = 0;
            skipItemCommands = 0;
            skipTargetCommands = 0;
            RunCommands();
            AICheck();
        }
        RunModulesActions();
        RunActions();
        if (RoomDesign is { ReloadTime: > 0 }) DisplayProgress();
    }

    /// <summary>Carries out the commands of the frame. A paused room loses them.</summary>
    public virtual void RunCommands()
    {
        if (PauseCount > 0) return;
        var now = Frames.currentFrame;
        for (var i = 0; i < Commands.Count; i++)
        {
            if (Commands[i].Frame == now) RunCommand(Commands[i]);
        }
    }

    public virtual void RunActions() { }

    public virtual void StopWorking()
    {
        ResetActivation();
        isWorking = false;
    }

    public virtual void KeepWorking() => isWorking = true;
    public virtual void UpdateUI() { }

    /// <summary>Destroys the room, and gives its power back to the ship.</summary>
    public virtual void Destroyed()
    {
        IsAlive = false;
        if (Room is not { } record) return;
        record.Hp = 0;
        ShipBattleEntity?.ReleasePower(record.AssignedPower, this);
        AssignPower(0);
        if (Report is { } report) report.isDestroyed = true;
        UpdateRoomStatusOverlay();
    }

    public void ResetActivation()
    {
        activateDelay = 0;
        hasActivated = false;
        _isActivating = false;
    }

    /// <summary>Counts down the pause after the room has acted.</summary>
    public virtual void RunCooldown()
    {
        if (CooldownRemaining > 0) CooldownRemaining--;
    }
}
