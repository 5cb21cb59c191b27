namespace Quorvane.Game;

/// <summary>
/// Lets the rooms around it reload faster. It tells them when its power or crew changes, and when a hit stops it, and
/// they keep the value until then. So after an EMP they stay slow until the next such change.
/// </summary>
public partial class BoosterRoomEntity : RoomBattleEntity
{
    private bool alreadyForcedUpdateThisTurn;

    /// <summary>The effect on the reload without the crew's help, as a fraction of 1.</summary>
    public double BaseBoostValue =>
        RoomDesign is { MaxSystemPower: not 0 and var most, Capacity: var capacity } && Room is { } record
            ? capacity * record.AssignedPower / (double)most
            : 0;

    /// <summary>The effect on the reload, in percent.</summary>
    public double BoostValue => PauseCount > 0 || !CanFunction ? 0 : BaseBoostValue * (CharacterBonus + 100);
    public string DisplayedBoostValue => BoostValue.ToString("0.#", LocalizationStringExtension.NumberCulture);

    public override void RunNextFrame()
    {
        alreadyForcedUpdateThisTurn = false;
        base.RunNextFrame();
    }

    public override void AssignPower(int value)
    {
        if (value != Room!.AssignedPower) NotifyNeighbors();
        base.AssignPower(value);
    }

    public override void Destroyed()
    {
        base.Destroyed();
        NotifyNeighbors();
    }

    public override void AffectedByEMP(int empLength, bool checkCap = false)
    {
        if (empLength > 0 && PauseCount < 1) NotifyNeighbors();
        base.AffectedByEMP(empLength, checkCap);
    }

    public override void AffectedByBreach(int breachDuration)
    {
        if (breachDuration > 0 && DisableCount < 1) NotifyNeighbors();
        base.AffectedByBreach(breachDuration);
    }

    public override void CharacterEnter(CharacterBattleEntity crew)
    {
        base.CharacterEnter(crew);
        if (crew.Character.ShipId == Room?.ShipId) NotifyNeighbors();
    }

    public override void CharacterLeave(CharacterBattleEntity crew)
    {
        base.CharacterLeave(crew);
        if (crew.Character.ShipId == Room?.ShipId) NotifyNeighbors();
    }

    private void NotifyNeighbors()
    {
        if (alreadyForcedUpdateThisTurn) return;
        alreadyForcedUpdateThisTurn = true;
        foreach (var neighbor in Neighbors)
        {
            if (neighbor != this) (neighbor as RoomBattleEntity)?.ForceReloadModifierUpdate();
        }
    }
}
