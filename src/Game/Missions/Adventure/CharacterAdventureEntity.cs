using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One of the crew, or an enemy, in an adventure. It counts frames towards its next turn, and keeps what abilities have put on it.
/// </summary>
public partial class CharacterAdventureEntity : CharacterUIEntity, AdventureEntityInterface
{
    public const int PlayerTeam = 1, EnemyTeam = 2;

    private const double FramesOfSpeed1 = 80, LeastSpeed = 0.1;

    [NotCopied] public IAdventureStage Stage { get; set; } = null!;
    public override GameEntityType GameEntityType => GameEntityType.AdventureCharacter;
    public ShipBattleEntity? ShipBattleEntity => null;

    public int adventureTeam { get; set; }
    public bool IsPlayers => adventureTeam == PlayerTeam;
    public bool IsManualTargeting { get; set; }

    /// <summary>Until its next turn blows cost it half.</summary>
    public bool defending { get; set; }

    /// <summary>Its next ability command casts.</summary>
    public bool charged { get; private set; }
    public bool firewalkActivated { get; private set; }

    /// <summary>Frames counted towards its next turn.</summary>
    public int actionProgress { get; private set; }

    /// <summary>The player can choose it now.</summary>
    public bool targetAble { get; set; }

    public double MaxHp => Character.MaxHp;
    public double StartingHp => MaxHp;

    /// <summary>In hundredths; less than 1 counts as 1.</summary>
    [NotCopied]
    public double Hp
    {
        get => Character.Hp is > 0 and < 1 ? 1 : Character.Hp;
        set => SetHP(value);
    }

    public double CharacterSpeed => Character.CharacterDesign is not { } design ? LeastSpeed
        : Math.Max(design.WalkingSpeed, LeastSpeed) + (design.RunSpeed - design.WalkingSpeed) * Character.currentStats.STA / 100;

    public int RequiredFramesForAction => Math.Max(1, (int)(FramesOfSpeed1 / (CharacterSpeed * speedModifier)) + frameModifier);

    /// <summary>In whole percent; a frozen figure shows how its ice melts.</summary>
    public float CurrentActionProgress => PauseCount > 0 ? Math.Max(0, PauseCount / (float)maxPauseCount) : actionProgress * 100 / RequiredFramesForAction / 100f;

    public bool AdventureCheck()
    {
        if (!IsAlive) return false;
        abilityModifiers.RemoveAll(static modifier => modifier.useFramesDuration && modifier.framesRemaining-- < 1);
        var isReady = actionProgress >= RequiredFramesForAction;
        if (!isReady) actionProgress++;
        ShowProgress();
        return isReady;
    }

    public void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (PhaseShiftCount > 0) PhaseShiftCount--;
    }

    /// <summary>It brings no earlier turn: after each action the time begins anew.</summary>
    public void AdventureWaitAction() => Restart(Math.Max(1, RequiredFramesForAction / 2));

    public void AdventureRestartActionTimer() => Restart(0);

    public void AdventureChargeAction()
    {
        if (Character.CharacterDesign?.SpecialAbilityType == SpecialAbilityType.FireWalk) firewalkActivated = !firewalkActivated;
        else charged = true;
        ShowCharge();
    }

    public void AdventureAbilityAction()
    {
        charged = false;
        ShowCharge();
    }

    private void Restart(int progress)
    {
        actionProgress = progress;
        ResetColors();
        TurnEnd();
    }
}
