/*
 * Fills the battle's lines and lists with crew and enemies, and leads from one wave to the next.
 * PrepareCrew comes first, then AddCrewToBattle for the chosen figures, then StartAdventure. A new
 * wave is placed at the spawn spots by CreateEnemies; TransitionToNextWave lets defeated figures
 * fade, EnemiesComeIn walks the enemies to their lines, and NextWaveReady lets Tick run again.
 * These steps are chained through the stage's After, so the stage's clock decides when the fight
 * goes on.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Figures that join and leave, and the waves of enemies.</summary>
public sealed partial class AdventureBattle
{
    private const double FadeSeconds = 1.1, WalkInSeconds = 1;

    /// <summary>
    /// Registers the crew only as candidates: a figure has no line and gets no turns until
    /// AddCrewToBattle.
    /// </summary>
    public void PrepareCrew(IEnumerable<CharacterAdventureEntity> crew)
    {
        foreach (var figure in crew)
        {
            figure.Stage = stage;
            figure.adventureTeam = CharacterAdventureEntity.PlayerTeam;
            // CharacterDie calls this, so a defender that falls gives up its side's defender place
            // and attacks reach the others again.
            figure.characterDeathDelegate = EndDefense;
            figure.profileUpdateAction = stage.Refresh;
            Strengthen(figure.Character);
            playerCharacterEntities.Add(figure);
        }
    }

    /// <summary>Puts a figure into the first free line. False if all are taken.</summary>
    public bool AddCrewToBattle(CharacterAdventureEntity figure)
    {
        var line = Array.FindIndex(battleLines, static line => !line.playerSlotEntity.IsAlive());
        if (line < 0) return false;
        battleLines[line].playerSlotEntity = figure;
        figure.EnterBattle(line + 1);
        battleCharacterEntities.Add(figure);
        selectedCharacterEntities.Add(figure);
        stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Start, line, IsOnPlayerSide: true), seconds: 0);
        return true;
    }

    /// <summary>Removes a figure, and lets the others close the gap.</summary>
    public void RemoveCrewFromBattle(CharacterAdventureEntity figure)
    {
        battleCharacterEntities.Remove(figure);
        selectedCharacterEntities.Remove(figure);
        figure.LeaveBattle();
        // The list must be complete before the lines it is read from are overwritten. With A, B
        // and C in the lines, removing A leaves B, C and null, and the numbers become 1 and 2.
        var left = battleLines.Select(static line => line.playerSlotEntity.OrNull()).OfType<CharacterAdventureEntity>()
            .Where(other => other != figure).ToList();
        for (var i = 0; i < battleLines.Length; i++) battleLines[i].playerSlotEntity = i < left.Count ? left[i] : null;
        for (var i = 0; i < left.Count; i++)
        {
            left[i].ShowNumber(i + 1);
            stage.MoveCharacterToSlot(left[i], new(AdventureSpotKind.Start, i, IsOnPlayerSide: true), seconds: 0);
        }
    }

    /// <summary>Starts the fight. Crew that wasn't chosen takes no part.</summary>
    public void StartAdventure()
    {
        // Figures left out stay in playerCharacterEntities but don't count as living. The first
        // change of waves clears them away together with the fallen.
        foreach (var figure in playerCharacterEntities) figure.IsAlive = selectedCharacterEntities.Contains(figure);
        CreateEnemies(waves.Next());
        TransitionToNextWave();
    }

    /// <summary>Makes a figure for an enemy, including the boss who is shown before the fight.</summary>
    public CharacterAdventureEntity CreateEnemy(QVBattleCharacter enemy, int line)
    {
        enemy.InitializeCharacter();
        Strengthen(enemy);
        var isBoss = waves.bossWave.Contains(enemy);
        var figure = CharacterManager.Instance.CreateAdventureCrew(stage.Field, enemy, stage.CrewInputEvent, EndDefense,
            showsStats: false);
        figure.Stage = stage;
        figure.adventureTeam = CharacterAdventureEntity.EnemyTeam;
        figure.IsBoss = isBoss;
        figure.profileUpdateAction = stage.Refresh;
        figure.EnterBattle(line + 1);
        return figure;
    }

    /// <summary>
    /// CreateEnemy registers its figure nowhere; here it gets a line and joins the lists that give
    /// it turns. Enemies beyond the number of lines are left out.
    /// </summary>
    private void CreateEnemies(List<QVBattleCharacter> wave)
    {
        for (var line = 0; line < Math.Min(wave.Count, battleLines.Length); line++)
        {
            var figure = CreateEnemy(wave[line], line);
            battleLines[line].enemySlotEntity = figure;
            enemyCharacterEntities.Add(figure);
            battleCharacterEntities.Add(figure);
            stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Spawn, line, IsOnPlayerSide: false), seconds: 0);
        }
    }

    /// <summary>
    /// RunFrame calls this when a side has nobody left and BattleEnded has returned false, which
    /// means that crew survives and a wave is still waiting to be taken.
    /// </summary>
    private void StartTransitionToNextEnemyWave()
    {
        // Keeps Tick from running frames, through IsHeld, until NextWaveReady.
        transitioningWave = true;
        foreach (var side in (ReadOnlySpan<List<CharacterAdventureEntity>>)
        [
            playerCharacterEntities, enemyCharacterEntities
        ])
        {
            var fallen = side.FindAll(static figure => !figure.IsAlive);
            side.RemoveAll(fallen.Contains);
            battleCharacterEntities.RemoveAll(fallen.Contains);
            defeatedEntities.AddRange(fallen);
        }
        CreateEnemies(waves.Next());
        TransitionToNextWave();
    }

    private void TransitionToNextWave()
    {
        foreach (var figure in battleCharacterEntities) figure.IsManualTargeting = figure.IsOnPlayerSide;
        stage.ShowWave(waves.Count);
        // Nobody is defeated at the start, so the first wave comes in without the wait for the
        // fading.
        if (defeatedEntities.Count == 0) EnemiesComeIn();
        else
        {
            defeatedEntities.ForEach(static figure => figure.FadeAway());
            stage.After(FadeSeconds, EnemiesComeIn);
        }
    }

    private void EnemiesComeIn()
    {
        for (var line = 0; line < battleLines.Length; line++)
        {
            if (battleLines[line].enemySlotEntity.OrNull() is { IsAlive: true } enemy)
                stage.MoveCharacterToSlot(enemy, new(AdventureSpotKind.Start, line, IsOnPlayerSide: false),
                    WalkInSeconds);
        }
        stage.After(WalkInSeconds, NextWaveReady);
    }

    private void NextWaveReady()
    {
        // The player may give up while the next wave is coming in.
        if (isOver) return;
        foreach (var figure in defeatedEntities) figure.Object.Destroy();
        defeatedEntities.Clear();
        battleStarted = true;
        transitioningWave = false;
        stage.FightBegins();
    }

    /// <summary>
    /// Raises a crew member's strength for an adventure. Of the abilities, only those that heal or strike at once grow.
    /// </summary>
    private static void Strengthen(QVCharacter member)
    {
        // Both factors are set, not multiplied, so a second call doesn't raise them further. A
        // character without a design gets 1 for its ability.
        member.currentStats.modATK = StrengthFactor;
        member.currentStats.modABL = member.CharacterDesign?.SpecialAbilityType is SpecialAbilityType.HealSelfHp
            or SpecialAbilityType.HealSameRoomCharacters or SpecialAbilityType.DamageToSameRoomCharacters
            or SpecialAbilityType.DamageToCurrentEnemy or SpecialAbilityType.SelfDestruct
            or SpecialAbilityType.XmasExplosion
                ? StrengthFactor
                : 1;
    }
}
