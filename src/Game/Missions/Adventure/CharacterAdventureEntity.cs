using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A crew member or an enemy in an adventure. It counts frames towards its next turn, and keeps
/// the effects of abilities.
/// </summary>
public partial class CharacterAdventureEntity : CharacterUIEntity, AdventureEntityInterface
{
    public const int PlayerTeam = 1, EnemyTeam = 2;

    private const double FramesAtSpeed1 = 80, MinWalkingSpeed = 0.1;

    [NotCopied] public IAdventureStage Stage { get; set; } = null!;
    public override GameEntityType GameEntityType => GameEntityType.AdventureCharacter;
    public ShipBattleEntity? ShipBattleEntity => null;

    public int adventureTeam { get; set; }
    public bool IsOnPlayerSide => adventureTeam == PlayerTeam;
    public bool IsManualTargeting { get; set; }

    /// <summary>
    /// Whether the figure defends. Until its next turn it takes half of all damage, except from fire.
    /// </summary>
    public bool defending { get; set; }

    /// <summary>Whether the figure is charged. The next command for its ability uses the charge.</summary>
    public bool charged { get; private set; }
    public bool firewalkActivated { get; private set; }

    /// <summary>The frames that were counted towards the next turn.</summary>
    public int actionProgress { get; private set; }

    /// <summary>Whether the player can choose the figure now.</summary>
    public bool targetAble { get; set; }

    public double MaxHp => Character.MaxHp;
    public double StartingHp => MaxHp;

    /// <summary>Hit points in hundredths. Less than 1 counts as 1.</summary>
    [NotCopied]
    public double Hp
    {
        get => Character.Hp is > 0 and < 1 ? 1 : Character.Hp;
        set => SetHP(value);
    }

    public double CharacterSpeed => Character.CharacterDesign is not { } design ? MinWalkingSpeed
        : Math.Max(design.WalkingSpeed, MinWalkingSpeed)
            + (design.RunSpeed - design.WalkingSpeed) * Character.currentStats.STA / 100;

    public int RequiredFramesForAction =>
        Math.Max(1, (int)(FramesAtSpeed1 / (CharacterSpeed * speedModifier)) + frameModifier);

    /// <summary>
    /// The progress towards the next turn, in steps of a percent. For a frozen figure it is the ice that is left.
    /// </summary>
    public float CurrentActionProgress => PauseCount > 0
        ? Math.Max(0, PauseCount / (float)maxPauseCount)
        : actionProgress * 100 / RequiredFramesForAction / 100f;

    /// <summary>Counts a frame towards the figure's next turn. True when that begins.</summary>
    public bool AdventureCheck()
    {
        if (!IsAlive) return false;
        foreach (var modifier in abilityModifiers)
        {
            if (modifier.useFramesDuration) modifier.framesRemaining--;
        }
        abilityModifiers.RemoveAll(static modifier => modifier.useFramesDuration && modifier.framesRemaining < 0);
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

    /// <summary>
    /// Lets the turn pass. The next one doesn't come earlier, since the count starts again after each action.
    /// </summary>
    public void AdventureWaitAction() => Restart(Math.Max(1, RequiredFramesForAction / 2));

    public void AdventureRestartActionTimer() => Restart(0);

    public void AdventureChargeAction()
    {
        if (Character.CharacterDesign?.SpecialAbilityType == SpecialAbilityType.FireWalk)
            firewalkActivated = !firewalkActivated;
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
