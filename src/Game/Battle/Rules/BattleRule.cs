namespace Quorvane.Game;

/// <summary>A rule as a battle asks it in every step: what to do, and when.</summary>
public sealed record BattleRule(ConditionTypeDesign? Condition, ActionTypeDesign? Action)
{
    /// <summary>
    /// Its parts by <see cref="QVRoom.CONDITION_DEFINE_STRING"/> and <see cref="QVRoom.ACTION_DEFINE_STRING"/>. Not
    /// used by the game.
    /// </summary>
    public QVObject? this[string part] => part switch
    {
        QVRoom.CONDITION_DEFINE_STRING => Condition,
        QVRoom.ACTION_DEFINE_STRING => Action,
        _ => throw new KeyNotFoundException($"A rule has no {part}."),
    };
}
