using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A fight of up to three crew members against waves of enemies. Fast figures have more turns, and during a turn all
/// others wait. The class knows no scene: its stage takes the time for walks and attacks.
/// </summary>
public sealed partial class AdventureBattle(IAdventureStage stage, AdventureWaves waves, Random random)
{
    public const int MaxCrew = 3;
    public const double TickSeconds = 0.025;

    /// <summary>The factor on the strength of attacks. Without it a fight would take far too long.</summary>
    private const int StrengthFactor = 8;

    /// <summary>The figures that take part in the present frame.</summary>
    private AdventureEntityInterface[] frame = [];

    /// <summary>The place in the frame at which it goes on.</summary>
    private int next;

    /// <summary>
    /// Whether a turn has ended whose frame doesn't count towards the next one yet. Turns that end at once set it, too.
    /// </summary>
    private bool hasTurnEnded;
    private bool isOver;

    /// <summary>The speed of adventures: 1, 2, 3 or 5.</summary>
    [PerSession(Start = 1f)] public static partial float battleSpeed { get; set; }

    public AdventureBattleLines[] battleLines { get; } = [.. Enumerable.Range(0, MaxCrew)
        .Select(static _ => new AdventureBattleLines())];

    /// <summary>All crew that could be chosen, until the first wave is over.</summary>
    public List<CharacterAdventureEntity> playerCharacterEntities { get; } = [];

    /// <summary>The chosen crew, in the order of the choice.</summary>
    public List<CharacterAdventureEntity> selectedCharacterEntities { get; } = [];
    public List<CharacterAdventureEntity> enemyCharacterEntities { get; } = [];
    public List<CharacterAdventureEntity> battleCharacterEntities { get; } = [];

    /// <summary>Defeated figures that are still on the field.</summary>
    public List<CharacterAdventureEntity> defeatedEntities { get; } = [];

    public CharacterAdventureEntity? playerDefender { get; private set; }
    public CharacterAdventureEntity? enemyDefender { get; private set; }

    /// <summary>The figure whose turn it is.</summary>
    [LivesWithOwner] public CharacterAdventureEntity? currentTurnCharacter { get; private set; }
    public bool battleStarted { get; private set; }
    public bool transitioningWave { get; private set; }

    /// <summary>Whether the computer also plays the player's crew.</summary>
    public bool autoBattleEnabled { get; set; }

    public bool IsHeld => !battleStarted || transitioningWave || currentTurnCharacter != null;

    public List<CharacterAdventureEntity> LivingPlayerCharacters() =>
        playerCharacterEntities.FindAll(static figure => figure.IsAlive);
    public List<CharacterAdventureEntity> LivingEnemyCharacters() =>
        enemyCharacterEntities.FindAll(static figure => figure.IsAlive);

    /// <summary>Lets <see cref="TickSeconds"/> pass: a frame, or as many as the speed asks for.</summary>
    public void Tick()
    {
        for (var i = 0; i < battleSpeed && !IsHeld; i++) RunFrame();
    }

    /// <summary>Runs a frame, or the rest of one that a turn has interrupted.</summary>
    private void RunFrame()
    {
        if (next == 0 && !hasTurnEnded) frame = [.. battleCharacterEntities];
        for (; next < frame.Length; next++)
        {
            if (!hasTurnEnded && !RunStep(frame[next])) return;
            // The frame in which a turn ended counts towards the next turn.
            if (hasTurnEnded) frame[next].AdventureCheck();
            hasTurnEnded = false;
            if (LivingEnemyCharacters().Count > 0 && LivingPlayerCharacters().Count > 0) continue;
            next = 0;
            if (!BattleEnded()) StartTransitionToNextEnemyWave();
            return;
        }
        next = 0;
    }

    /// <summary>Runs one figure's part of a frame. False if its turn has begun and isn't over yet.</summary>
    private bool RunStep(AdventureEntityInterface entity)
    {
        entity.PassiveStatusCheck();
        if (entity is CharacterAdventureEntity walker) DoPassiveAbility(walker);
        entity.RunTimers();
        entity.SetFreezeAnimation(entity.PauseCount > 0);
        if (entity.PauseCount > 0) entity.PauseCount--;
        else if (entity.AdventureCheck())
        {
            RunAdventureTurn((CharacterAdventureEntity)entity);
            return currentTurnCharacter == null;
        }
        return true;
    }

    private void RunAdventureTurn(CharacterAdventureEntity figure)
    {
        currentTurnCharacter = figure;
        if (figure != playerDefender && figure != enemyDefender)
        {
            stage.BeginTurn(figure);
            return;
        }
        EndDefense(figure);
        ReturnCharacterToStartPosition(figure, () => stage.BeginTurn(figure));
    }

    /// <summary>Ends a turn. No turn ends in any other way.</summary>
    public void CharacterActionDone(CharacterAdventureEntity figure)
    {
        figure.AdventureRestartActionTimer();
        currentTurnCharacter = null;
        hasTurnEnded = true;
        stage.EndTurn(figure);
    }

    /// <summary>
    /// Ends the fight if it is over, and returns whether it is. If the last figures of both sides fall together, the
    /// player has lost.
    /// </summary>
    private bool BattleEnded()
    {
        if (!battleStarted) return true;
        var survivors = LivingPlayerCharacters();
        if (survivors.Count > 0 && waves.Count > 0) return false;
        End(survivors.Count > 0 ? OutcomeType.AttackerWon : OutcomeType.DefenderWon);
        return true;
    }

    public void AttemptEscape() => End(OutcomeType.DefenderWon);

    private void End(OutcomeType outcome)
    {
        isOver = true;
        battleStarted = false;
        transitioningWave = false;
        currentTurnCharacter = null;
        if (outcome == OutcomeType.DefenderWon)
            LivingPlayerCharacters().ForEach(static figure => figure.CharacterDie());
        stage.End(outcome);
    }
}
