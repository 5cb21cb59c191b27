using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets the ship evade missiles.</summary>
public partial class EngineRoomEntity : ReloadRoomEntity
{
    /// <summary>At full power, in percent points.</summary>
    public double IndividualEvasion => RoomDesign?.Capacity ?? 0;

    /// <summary>With the power that it has.</summary>
    public double Evasion => Later.Answer<double>();
}
