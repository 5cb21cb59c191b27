using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The fleet's harbour with all members at home and the printers full.</summary>
public sealed class FleetHarbor : OpponentFound
{
    public override int Frames => 420;

    private const int Harbor = 84, Fleet = 1;

    protected override void Play()
    {
        var matches = InspectSceneUIManager.Instance!.gameManager.matchmakingController;
        var ship = new QVShip { ShipId = 9000, ShipDesignId = Harbor, ShipName = "The Warm Spot", Hp = 40 };
        var owner = matches.TargetQvUser!;
        var self = UserManager.Instance.user;
        owner.AllianceId = Fleet;
        owner.AllianceName = "Leaky Kettle";
        owner.AllianceSpriteId = SpriteDesign.ByKey("fleet.badge.7")!.SpriteId;
        owner.Credits = 12_480;
        owner.Name = "The Warm Spot";
        self.AllianceId = Fleet;
        self.AllianceMembership = AllianceMembership.Commander;
        ship.ReadMask();
        Furnish(ship);
        BattleManager.Instance.currentBattle = null;
        matches.RemoveAllShipEntities();
        matches.startShipCreationDel?.Invoke(ship);
        InspectSceneUIManager.Instance!.Run(Look(ship, owner));
    }

    /// <summary>Council and printers first, then whatever fits; the fleet's people are at home.</summary>
    private static void Furnish(QVShip ship)
    {
        var designs = DesignTables.RoomDesigns.All.Where(static design =>
            design is { Level: 1, LogoSpriteId: not 0, Rows: <= 2 }).DistinctBy(static design => design.RoomType)
            .OrderBy(static design => design.RoomType switch { RoomType.Council => 0, RoomType.Printer => 1, _ => 2 })
            .ToList();
        List<QVRoom> rooms = [];
        ship.Fill([], [], []);
        var next = 0;
        for (var row = 0; row < ship.rows; row++)
        {
            for (var column = 0; column < ship.columns; column++)
            {
                for (var tried = 0; tried < designs.Count; tried++)
                {
                    var design = designs[next % designs.Count];
                    next++;
                    if (RoomSpace.Judge(ship, design, row, column, moving: null).IsInvalid) continue;
                    rooms.Add(new QVRoom
                    {
                        RoomId = 9000 + rooms.Count, RoomDesignId = design.RoomDesignId, ShipId = ship.ShipId,
                        RoomStatus = RoomStatus.Normal, Row = row, Column = column, CapacityUsed = 1
                    });
                    ship.Fill([.. rooms], [], []);
                    break;
                }
            }
        }
        foreach (var room in rooms)
            UserManager.Instance.ParseUserFleetCollection($"<UserFleetCollection RoomId=\"{room.RoomId}\" StartDate=\"{SharedManager.CurrentTime().AddDays(-2):s}\" />");
        int[] people = [6, 4, 113, 3, 111, 11, 18, 19, 26, 12];
        ship.Fill([.. rooms], [.. people.Select((who, i) => new QVCharacter
        {
            CharacterId = 9000 + i, CharacterDesignId = who, Level = 5, ShipId = ship.ShipId,
            RoomId = rooms[i * 2 % rooms.Count].RoomId
        })], []);
    }

    private static IEnumerator<Wait> Look(QVShip ship, QVUser owner)
    {
        yield return Wait.Seconds(1.5);
        var scene = InspectSceneUIManager.Instance!;
        scene.inspectUI.ResetMatchmakingUI(showCancelButton: false);
        scene.inspectUI.pvpRewardPanel.Object.Active = false;
        scene.inspectUI.UpdateInspectUI(ship, owner);
        scene.inspectUI.EnableInspectButtons();
        scene.inspectUI.starbase.vorazirText.Text = "60";
        // Open rooms may be seen from nearer than a closed hull.
        var view = scene.gameManager.view;
        view.seesHull = false;
        view.margins = new(150, 40, 20, 30);
        view.LookAt(scene.gameManager.matchmakingController.targetShipEntity!);
    }
}
