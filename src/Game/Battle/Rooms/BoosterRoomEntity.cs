using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets the rooms around it reload faster.</summary>
public partial class BoosterRoomEntity : RoomBattleEntity
{
    /// <summary>In percent.</summary>
    public double BoostValue => Later.Answer<double>();
    public bool CanBoostRoomType(RoomType type) => Later.Answer<bool>();
}
