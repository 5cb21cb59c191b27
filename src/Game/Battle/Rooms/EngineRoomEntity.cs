using System.Globalization;

namespace Quorvane.Game;

/// <summary>Lets the ship evade missiles.</summary>
public partial class EngineRoomEntity : ReloadRoomEntity
{
    public double BaseDodge => IsAlive ? IndividualEvasion : 0;

    /// <summary>The evasion that the engine gives at full power, in percentage points.</summary>
    public double IndividualEvasion => RoomDesign?.Capacity ?? 0;

    /// <summary>The evasion that the engine gives at its present power.</summary>
    public double Evasion => RoomDesign is { MaxSystemPower: not 0 and var max } && Room is { } record
        ? BaseDodge * record.AssignedPower * 100 / max
        : 0;

    /// <summary>The evasion that the engine gives back each time it has charged: a small part of its own.</summary>
    public double EvasionGain =>
        (CharacterBonus + 100) * (Evasion * (RoomDesign?.ManufactureCapacity ?? 0) * (Room?.ReloadModifier ?? 1))
        / 1000000;
    public string DisplayedDodge => Math.Floor(Evasion).ToString(CultureInfo.InvariantCulture) + "%";

    public override bool CanDo => ShipBattleEntity is { } ship && ship.AvailableEvasion < ship.MaxEvasion && base.CanDo;

    public override void RoomAction()
    {
        base.RoomAction();
        ShipBattleEntity?.IncrementEvasion(EvasionGain);
    }

    public override void AssignPower(int value)
    {
        base.AssignPower(value);
        ShowShipStatus();
    }

    public override void CharacterEnter(CharacterBattleEntity crew)
    {
        base.CharacterEnter(crew);
        ShowShipStatus();
    }

    public override void Destroyed()
    {
        base.Destroyed();
        if (!Frames.isUnseen && ShipBattleEntity?.QVShip.ShipId == CurrentPlayer.Instance.Ship?.ShipId)
            TutorialManager.StepComplete(TutorialStep.AdvanceBattleReduceEngine);
    }
}
