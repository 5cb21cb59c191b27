using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Slows down boarders.</summary>
public partial class DebufferRoomEntity : RoomBattleEntity
{
    /// <summary>In percent points.</summary>
    public double DebuffValue => Later.Answer<double>();
}
