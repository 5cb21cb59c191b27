using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The station that fights at the defender's side.</summary>
public partial class StationEntity : GameEntity, BattleEntityInterface
{
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public bool InBattle { get; set; }

    public ShipDesign? stationShipDesign { get; set; }

    /// <summary>Its weapons.</summary>
    public List<RoomDesign> stationRoomDesigns { get; set; } = [];

    public void InitializeRooms() => Later.Answer();
}
