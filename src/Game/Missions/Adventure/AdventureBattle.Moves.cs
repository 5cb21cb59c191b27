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
        if ((figure.IsPlayers ? playerDefender : enemyDefender) is { } earlier)
        {
            EndDefence(earlier);
            ReturnCharacterToStartPosition(earlier, Defend);
        }
        else Defend();

        void Defend()
        {
            if (figure.IsPlayers) playerDefender = figure;
            else enemyDefender = figure;
            figure.ShowDefendShield();
            stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Defence, 0, figure.IsPlayers), Walk,
                () => CharacterActionDone(figure));
        }
    }

    /// <param name="blow">Called at the target, with the figure that is hit and the action that follows.</param>
    public void MoveCharacterToAttackTarget(CharacterAdventureEntity attacker, CharacterAdventureEntity target,
        Action<CharacterAdventureEntity, Action> blow)
    {
        var line = (target.IsPlayers ? playerDefender : enemyDefender) == null ? LineOf(target) : -1;
        stage.MoveCharacterToSlot(attacker, new(AdventureSpotKind.Attack, line, target.IsPlayers), Walk,
            () => blow((target.IsPlayers ? playerDefender : enemyDefender) ?? target, () =>
            {
                attacker.HideWeapon();
                ReturnCharacterToStartPosition(attacker, () => CharacterActionDone(attacker));
            }));
    }

    private void ReturnCharacterToStartPosition(CharacterAdventureEntity figure, Action arrived) =>
        stage.MoveCharacterToSlot(figure, new(AdventureSpotKind.Start, LineOf(figure), figure.IsPlayers), Walk,
            arrived);

    private int LineOf(CharacterAdventureEntity figure) => Math.Max(0,
        Array.FindIndex(battleLines, line => line.playerSlotEntity == figure || line.enemySlotEntity == figure));

    /// <summary>Ends a figure's defence, also when it has died.</summary>
    private void EndDefence(CharacterAdventureEntity figure)
    {
        figure.defending = false;
        figure.HideDefendShield();
        if (figure == playerDefender) playerDefender = null;
        if (figure == enemyDefender) enemyDefender = null;
    }
}
