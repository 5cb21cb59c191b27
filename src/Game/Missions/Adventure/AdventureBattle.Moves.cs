namespace Quorvane.Game;

/// <summary>Defence, and the walks to a blow and back.</summary>
public sealed partial class AdventureBattle
{
    private const double WalkSeconds = 0.5;

    private static double Walk => WalkSeconds / battleSpeed;

    /// <summary>Takes all blows at its side until its next turn. Who defended before makes way.</summary>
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
            stage.Walk(figure, new(AdventureSpotKind.Defence, 0, figure.IsPlayers), Walk, () => CharacterActionDone(figure));
        }
    }

    /// <param name="blow">Gets whom it strikes, and what follows.</param>
    public void MoveCharacterToAttackTarget(CharacterAdventureEntity attacker, CharacterAdventureEntity target, Action<CharacterAdventureEntity, Action> blow)
    {
        var line = (target.IsPlayers ? playerDefender : enemyDefender) == null ? LineOf(target) : -1;
        stage.Walk(attacker, new(AdventureSpotKind.Attack, line, target.IsPlayers), Walk, () => blow((target.IsPlayers ? playerDefender : enemyDefender) ?? target, () =>
        {
            attacker.HideWeapon();
            ReturnCharacterToStartPosition(attacker, () => CharacterActionDone(attacker));
        }));
    }

    private void ReturnCharacterToStartPosition(CharacterAdventureEntity figure, Action arrived) =>
        stage.Walk(figure, new(AdventureSpotKind.Start, LineOf(figure), figure.IsPlayers), Walk, arrived);

    private int LineOf(CharacterAdventureEntity figure) => Math.Max(0, Array.FindIndex(battleLines, line => line.playerSlotEntity == figure || line.enemySlotEntity == figure));

    /// <summary>Also when it has died.</summary>
    private void EndDefence(CharacterAdventureEntity figure)
    {
        figure.defending = false;
        figure.HideDefendShield();
        if (figure == playerDefender) playerDefender = null;
        if (figure == enemyDefender) enemyDefender = null;
    }
}
