using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What a player's game does around a battle.</summary>
internal static class BattlePlayer
{
    public const string NoOrders = "<UserCommands><Commands></Commands></UserCommands>";

    /// <summary>Loads all tables into the session that runs it: <c>player.Look(BattlePlayer.ReadWorld)</c>.</summary>
    public static bool ReadWorld() =>
        new WorldDesigns(Path.Combine(Engine.AppFiles.Folder("content"), "world")).Settings != null;

    public static QVBattle Offer(this TestPlayer player, bool isTournament = false, int friend = 0) =>
        player.Ask(done =>
        {
            if (friend != 0) BattleManager.Instance.CreateFriendlyBattle(done, friend, 600);
            else BattleManager.Instance.CreateBattle(done, 600, isTournament);
        });

    public static QVBattle Accept(this TestPlayer player, int id, int item = 0) =>
        player.Ask(done => BattleManager.Instance.AcceptBattle(done, id, item));

    /// <summary>
    /// The server's result, whatever the game claims. By then the time that a battle takes has passed.
    /// </summary>
    public static TestPlayer.Answer Finish(this TestPlayer player, QVBattle battle, OutcomeType claimed,
        string orders = NoOrders)
    {
        player.Ask("/TestService/MoveClock", ("seconds", 180));
        return player.Report(battle, claimed, orders);
    }

    /// <summary>At once, as a program would.</summary>
    public static TestPlayer.Answer Report(this TestPlayer player, QVBattle battle, OutcomeType claimed,
        string orders = NoOrders) =>
            player.Ask("/BattleService/FinaliseBattle15", call => call.With("battleId", battle.BattleId)
                .With("clientOutcomeType", (int)claimed).With("clientEndFrame", 100)
                .Json(new BattleReportRequestApi { manualCommands = orders }).Token());

    public static List<QVBattle> BattleLog(this TestPlayer player) => player.Play<List<QVBattle>>(done =>
    {
        BattleManager.Instance.PvPBattlesUpdateDel.Add(BattleManager.Instance,
            () => done(BattleManager.Instance.GetPvPBattleList()));
        BattleManager.Instance.GetPvPBattles(25, 0);
    });

    public static QVBattle Replay(this TestPlayer player, int id) =>
        player.Play<QVBattle>(done => BattleManager.Instance.GetBattle(id,
            (_, _, _) => done(BattleManager.Instance.currentBattle!), false));

    /// <summary>Restarts the task of using an item, and returns its earlier progress.</summary>
    public static int RestartItemTask(this TestServer server, TestPlayer player) => server.As(player, static ask =>
    {
        var design =
            DesignTables.TaskDesigns.All.First(static design => design.ObjectiveType == ObjectiveType.UseItemCount);
        var task = ask.Tasks.Find(task => task.TaskDesignId == design.TaskDesignId) ?? new QVTask();
        var done = task.ProgressValue;
        TaskProgressions.Begin(ask, task, design, ask.Now.Date);
        return done;
    });

    public static void Arm(this TestServer server, TestPlayer player) => server.As(player, static ask =>
    {
        // Near the reactor.
        foreach (var (row, column) in ((int, int)[])[(3, 6), (5, 6)])
        {
            var laser = new QVMainRoom
            {
                RoomDesignId = 6, Row = row, Column = column, RoomStatus = RoomStatus.Normal, ShipId = ask.Ship.ShipId,
                Priority = -1
            };
            ask.Save(laser);
            RuleActions.GiveFirst(ask, laser);
        }
        return true;
    });

    public static void Disarm(this TestServer server, TestPlayer player) => server.As(player, static ask =>
    {
        foreach (var shield in ask.Ship.QVMainRooms.Where(static room => room.RoomDesign?.RoomType == RoomType.Shield)
                .ToList())
            ask.World.Delete<QVMainRoom>(ask.PlayerId, shield.RoomId);
        return true;
    });

    public static void SetRooms(this TestServer server, TestPlayer player, RoomStatus status) =>
        server.As(player, ask =>
        {
            foreach (var room in ask.Ship.QVMainRooms)
            {
                Rooms.Clear(ask, room);
                room.RoomStatus = status;
                ask.Save(room);
            }
            return true;
        });

    /// <summary>The battle that one of the game's calls returns.</summary>
    private static QVBattle Ask(this TestPlayer player, Action<QVSDownloadCompletionHandler> call) =>
        player.Play<QVBattle>(done =>
            call(new QVSDownloadCompletionHandler(BattleManager.Instance.Object, (message, success, _, _) =>
            {
                Assert.True(success, message);
                done(BattleManager.Instance.currentBattle!);
            })));
}
