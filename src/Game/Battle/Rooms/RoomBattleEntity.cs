using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room that takes part in a battle. Rooms of a kind of their own derive from it.</summary>
public partial class RoomBattleEntity : RoomEntity, BattleEntityInterface
{
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public QVBattleRoom? QVBattleRoom => Room as QVBattleRoom;
    public BattleFrameController Frames => BattleController.CurrentBattleFrameController!;

    public List<QVCommand> Commands { get; set; } = [];
    public bool InBattle { get; set; }
    public bool IsManualTargeting { get; set; }
    public bool IsManualPower { get; set; }
    public bool IsManualItem { get; set; }
    public bool IsHealing { get; set; }
    public bool ShouldUpdateUI { get; set; }

    // Rules that are passed over, in each list; counted anew in every step.
    public int skipTargetCommands { get; set; }
    public int skipItemCommands { get; set; }
    public int skipPowerCommands { get; set; }

    /// <summary>Has power.</summary>
    public bool isWorking { get; set; } = true;

    [LivesWithOwner] public virtual RoomBattleEntity? TargetRoom { get; set; }
    [LivesWithOwner] public virtual RoomBattleEntity? DesiredTargetRoom { get; set; }

    /// <summary>A hacker turns the next volley there.</summary>
    [LivesWithOwner] public RoomBattleEntity? ForcedTargetRoom { get; set; }

    /// <summary>Of the last blast that was shown.</summary>
    public int lastFrameHit { get; set; } = -1;
    public FrameAnimation? volleyAnimation { get; set; }

    public bool CanFunction => InvulnerableCount < 1 && DisableCount < 1;
    public bool CanBeTargeted => InvulnerableCount < 1 && ShipBattleEntity is not { Cloaking: true };
    public virtual bool BlockedByCloak => false;

    [NotCopied] public double Hp { get => Room?.Hp ?? 0; set => Room!.Hp = value; }
    public double MaxHp => Room?.MaxHp ?? 0;
    public double StartingHp => MaxHp;
    public int TotalDefenceBonus => Room?.TotalDefenceBonus ?? 0;
    public double DamageReduction => (1 - 100.0 / (TotalDefenceBonus + 100)) * 100;
    int BattleEntityInterface.AssignedPower => Room?.AssignedPower ?? 0;
    int BattleEntityInterface.TypeInt => (int)(Room?.RoomType ?? default);
    int BattleEntityInterface.CategoryInt => (int)(Room?.CategoryType ?? default);

    public virtual int DeployCount => 0;
    public virtual int MaxDeploy => 0;

    /// <summary>Before the first step.</summary>
    public virtual void PrepareForBattle() => Later.Answer();

    public virtual void PassiveStatusCheck() => Later.Answer();
    public virtual void RunTimers() => Later.Answer();
    public virtual void RunNextFrame() => RunActions();
    public virtual void RunCommands() => Later.Answer();
    public virtual void RunActions() { }
    public virtual void RunCommand(QVCommand command) => Later.Answer();
    public virtual void AICheck() => Later.Answer();
    public virtual void StopWorking() => Later.Answer();
    public virtual void KeepWorking() => isWorking = true;
    public virtual void UpdateUI() { }
    public virtual void Destroyed() => Later.Answer();
    public void ResetActivation() => Later.Answer();
}
