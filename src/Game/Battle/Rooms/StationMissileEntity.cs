using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A shot of the support station.</summary>
public partial class StationMissileEntity : GameEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => null;
    public bool InBattle { get; set; }

    public MissileDesign? missileDesign { get; set; }
    [LivesWithOwner] public StationEntity? stationEntity { get; set; }
    [LivesWithOwner] public ShipBattleEntity? targetShipEntity { get; set; }
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    public int startFrame { get; set; }
    public int arrivalFrame { get; set; }
}
