namespace Quorvane.Game;

/// <summary>Defence, and the walks to a target and back.</summary>
public sealed partial class AdventureBattle
{
    private const double WalkSeconds = 0.5;

    private static double Walk => WalkSeconds / battleSpeed;

    /// <summary>
    /// Lets a figure take all attacks on its side until its next turn. The earlier defender goes back.
    /// </summary>
    public void SetCharacterToDefend(CharacterAdventureEntity figure)
    {
        figure.defending = true;
        if (DefenderBeside(figure) is { } earlier)
        {
            EndDefense(earlier);
            ReturnCharacterToStartPosition(earlier, Defend);
        }
        else Defend();

        void Defend()
        {
            if (figure.IsOnPlayerSide) playerDefender = figure;
            else enemyDefender = figure;
            figure.ShowDefendShield();
            stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Defense, Line: 0, figure.IsOnPlayerSide), Walk,
                () => CharacterActionDone(figure));
        }
    }

    /// <param name="blow">Called at the target, with the figure that is hit and the action that follows.</param>
    public void MoveCharacterToAttackTarget(CharacterAdventureEntity attacker, CharacterAdventureEntity target,
        Action<CharacterAdventureEntity, Action> blow)
    {
        var line = DefenderBeside(target) == null ? LineOf(target) : AdventureSpot.DefenderLine;
        stage.MoveCharacterToSlot(attacker, new(AdventureSpotKind.Attack, line, target.IsOnPlayerSide), Walk,
            () => blow(DefenderBeside(target) ?? target, () =>
            {
                attacker.HideWeapon();
                ReturnCharacterToStartPosition(attacker, () => CharacterActionDone(attacker));
            }));
    }

    /// <summary>The figure that takes the attacks on this one's side.</summary>
    private CharacterAdventureEntity? DefenderBeside(CharacterAdventureEntity figure) =>
        figure.IsOnPlayerSide ? playerDefender : enemyDefender;

    private void ReturnCharacterToStartPosition(CharacterAdventureEntity figure, Action arrived) =>
        stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Start, LineOf(figure), figure.IsOnPlayerSide), Walk,
            arrived);

    private int LineOf(CharacterAdventureEntity figure) => Math.Max(0,
        Array.FindIndex(battleLines, line => line.playerSlotEntity == figure || line.enemySlotEntity == figure));

    /// <summary>Ends a figure's defence, even if it has died.</summary>
    private void EndDefense(CharacterAdventureEntity figure)
    {
        figure.defending = false;
        figure.HideDefendShield();
        if (figure == playerDefender) playerDefender = null;
        if (figure == enemyDefender) enemyDefender = null;
    }
}
