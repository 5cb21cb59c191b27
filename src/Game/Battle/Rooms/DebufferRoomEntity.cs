namespace Quorvane.Game;

/// <summary>Slows boarders down.</summary>
public partial class DebufferRoomEntity : RoomBattleEntity
{
    /// <summary>The variant whose effect is the boarders' speed. There is no other one yet.</summary>
    internal const int SlowingVariant = 0;
    private const double MaxDebuff = 99;

    /// <summary>The effect on the boarders' speed without the crew's help, as a fraction of 1.</summary>
    public double BaseDebuff =>
        RoomDesign is { MaxSystemPower: not 0 and var max, Capacity: var capacity } && Room is { } record
            ? capacity * record.AssignedPower / (double)max
            : 0;

    /// <summary>The reduction of the boarders' speed, in percent.</summary>
    public double DebuffValue =>
        PauseCount > 0 || !CanFunction ? 0 : Math.Min(MaxDebuff, BaseDebuff * (CharacterBonus + 100));

    public override void Destroyed()
    {
        base.Destroyed();
        Recalculate();
    }

    public override void AssignPower(int value)
    {
        base.AssignPower(value);
        Recalculate();
    }

    public override void CharacterEnter(CharacterBattleEntity crew)
    {
        base.CharacterEnter(crew);
        Recalculate();
    }

    public override void CharacterLeave(CharacterBattleEntity crew)
    {
        base.CharacterLeave(crew);
        Recalculate();
    }

    /// <summary>
    /// Stops the room for some frames. The speed of boarders is worked out before that, so they stay slow until it is
    /// worked out again.
    /// </summary>
    public override void AffectedByEMP(int empLength, bool checkCap = false)
    {
        if (empLength > 0 && PauseCount < 1) Recalculate();
        base.AffectedByEMP(empLength, checkCap);
    }

    private void Recalculate() => ShipBattleEntity?.RecalculateEnemyMoveSpeedModifier();
}
