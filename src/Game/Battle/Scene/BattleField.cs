using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The place of a battle: both ships, the support station, and the layers for everything that flies between them.
/// </summary>
public sealed partial class BattleField : Component
{
    /// <summary>The minimum distance from a ship's edge to the field's middle.</summary>
    private const float Gap = 25;

    [LivesWithOwner] public SceneObject stationLayer = null!;
    [LivesWithOwner] public SceneObject attackerLayer = null!;
    [LivesWithOwner] public SceneObject defenderLayer = null!;

    /// <summary>The layer in front of the ships, for shots, craft, effects and texts.</summary>
    [LivesWithOwner] public SceneObject frontLayer = null!;

    [LivesWithOwner] public ShipBattleEntity attackingShipEntity { get; private set; } = null!;
    [LivesWithOwner] public ShipBattleEntity defendingShipEntity { get; private set; } = null!;
    [LivesWithOwner] public StationEntity? Station { get; private set; }

    /// <summary>The width of the field: ample for both ships and the space between them.</summary>
    public int Width { get; private set; }

    /// <summary>
    /// Sets up a battle for the scene, a replay or the server.
    /// <see cref="BattleFrameController.StartBattle"/> comes next.
    /// </summary>
    public void Build(QVBattle battle)
    {
        var manager = BattleManager.Instance;
        manager.currentBattle = battle;
        SceneViewManager.Instance.CurrentQvBackground = battle.Background;
        if (battle.AttackingQVShip is not { } attacker || battle.DefendingQVShip is not { } defender)
            throw new InvalidOperationException($"Battle {battle.BattleId} lacks a ship.");
        // Two and a half times the width of both ships' cells.
        var columns = (attacker.ShipDesign?.Columns ?? 0) + (defender.ShipDesign?.Columns ?? 0);
        Width = columns * (int)Grid.GRID_WIDTH * 5 / 2;

        attackingShipEntity = BuildShip(attacker, attackerLayer, isDefender: false);
        defendingShipEntity = BuildShip(defender, defenderLayer, isDefender: true);
        attackingShipEntity.enemyShipEntity = defendingShipEntity;
        defendingShipEntity.enemyShipEntity = attackingShipEntity;
        BuildStation(battle);

        var frames = BattleController.CurrentBattleFrameController!;
        frames.InitFrameController(battle, attackingShipEntity, defendingShipEntity, Station);
        manager.currentBattleReport = new BattleReport(battle);
        foreach (var ship in (ShipBattleEntity[])[attackingShipEntity, defendingShipEntity])
        {
            if (ship.ShipReport is { } report) report.manualCommandCount = ship.manualCommands.Count;
            ship.PrepareForBattle();
        }
    }

    private static ShipBattleEntity BuildShip(QVBattleShip record, SceneObject layer, bool isDefender)
    {
        ShipBattleEntity? built = null;
        ShipManager.Instance.CreateBattleShip(record, layer, buttonDel: null,
            made => built = (ShipBattleEntity)made);
        var (ship, hud) = (built!, BattleController.Instance!.Hud);
        var fromMiddle = (float)Grid.GRID_WIDTH * record.columns / 2 + Gap;
        ship.Object.LocalPosition = new(isDefender ? fromMiddle : -fromMiddle, 0, 0);
        ship.CreateGridsNew(del: null, flip: isDefender, createGridObjects: false);
        RoomManager.Instance.CreateRendererRooms(isBattle: true, ship, del: null, hud.RoomMouseEvent,
            roomInventory: null, createSmoke: false, isMainSceneEntity: false);
        ship.gridMap.Initialize(ship);
        ship.InitializeShip();
        ship.InitializeCrew(hud.CrewMouseEvent, inventory: null, endDel: null);
        // Before the report is made: it states who serves together.
        CollectionManager.Instance.ProcessCharacterCollections(record.CharactersOnShip,
            ShipBattleEntity.CrewGroup(record.ShipId), record.OriginalRaceId);
        ship.CreateOrRefreshThrusters();
        if (isDefender) ship.FlipShip();
        return ship;
    }

    /// <summary>
    /// Places the support station. It helps defenders that aren't fleets themselves, but not in challenges.
    /// </summary>
    private void BuildStation(QVBattle battle)
    {
        if (Station.IsAlive() || battle.ChallengeDesign != null
                || battle.DefendingUserType == UserType.UserTypeAlliance)
            return;
        if (Designs.Find<ShipDesign>(battle.StationShipDesignId) is { } design)
            CreateSupportStationNew(design, defendingShipEntity, battle.StationRoomDesigns ?? []);
    }

    public void CreateSupportStationNew(ShipDesign stationShipDesign, ShipBattleEntity alliedShipEntity,
        List<RoomDesign> stationRoomDesigns)
    {
        var thing = new SceneObject($"{alliedShipEntity.Object.Name}-{stationShipDesign.ShipDesignName}", stationLayer);
        thing.Add<OpacityGroup>().Alpha = 0;
        if (stationShipDesign.ExteriorSprite is { } hull)
        {
            thing.Size = new(hull.Width, hull.Height);
            var picture = thing.Add<Image>();
            picture.Sprite = hull.EngineSprite;
            picture.SortingLayer = SortingLayer.Background;
            picture.SortingOrder = 1;
        }
        // The station stands half its height above the ship, so that it shows behind it.
        thing.Position = alliedShipEntity.Object.Position + new Vector3(0, thing.Height / 2, 0);
        Station = thing.Add<StationEntity>();
        Station.shipEntity = alliedShipEntity;
        Station.stationShipDesign = stationShipDesign;
        Station.stationRoomDesigns = stationRoomDesigns;
        Station.InitializeRooms();
    }
}
