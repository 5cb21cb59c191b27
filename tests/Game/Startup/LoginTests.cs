using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>What every subsystem hears of a login, and which scene's view is asked.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_manager_hears_of_the_next_login_and_of_the_players_data()
    {
        foreach (var step in new Action[] { SimpleManager.ClearOldUserData, SimpleManager.NotifyPlayerDataArrived })
        {
            Notebook.Instance.Lines.Add("old");
            Faulty.Instance.Fails = true;
            step();
            game.ExpectError("Faulty");
        }
        Assert.Equal(["arrived"], Notebook.Instance.Lines);
    }

    [Fact]
    public void Newer_values_of_the_player_are_announced()
    {
        var heard = 0;
        UserManager.Instance.Refreshed.Add(game, () => heard++);
        var record = UserManager.Instance.user;
        UserManager.Instance.TakeNewest(new QVUser { Name = "Juno" });
        Assert.Equal((1, "Juno"), (heard, record.Name));
    }

    /// <summary>
    /// The same player finds what was handed over; another one, at the same device, finds nothing of it.
    /// </summary>
    [Theory]
    [InlineData(7, true), InlineData(8, false)]
    public void Another_player_on_the_device_starts_afresh(int next, bool keeps)
    {
        var id = 7;
        using var server = new WebStub(_ =>
            $"<DeviceLogin><UserLogin accessToken=\"x\" UserId=\"{id}\" /><User Id=\"{id}\" LastLoginDate=\"2026-03-05T12:00:00\" /></DeviceLogin>");
        ServerAddress.Current = server.Url;
        LogIn();
        BattleManager.unfinalizedBattle = new QVBattle();
        _ = BattleManager.Instance;
        HomeScene.returnToGalaxyView = true;
        id = next;
        LogIn();
        Assert.Equal((next, keeps, keeps),
            (UserManager.Instance.user.Id, HomeScene.returnToGalaxyView, BattleManager.unfinalizedBattle != null));

        void LogIn()
        {
            var isDone = false;
            UserManager.Instance.DownloadUserLogin((_, _, _) => isDone = true);
            game.Until(() => isDone);
        }
    }

    [Fact]
    public void Of_two_controllers_the_one_whose_view_is_shown_is_asked()
    {
        var (ship, map) = (new SceneObject("Ship").Add<View>(), new SceneObject("Map").Add<View>());
        (ship.IsCurrent, map.IsCurrent) = (true, false);
        Assert.Same(ship, GameController.CurrentSceneController);
        (ship.IsCurrent, map.IsCurrent) = (false, true);
        Assert.Same(map, GameController.CurrentSceneController);
    }

    private sealed class Notebook : SingletonManager<Notebook>
    {
        public List<string> Lines { get; } = [];
        public override void ClearData() => Lines.Clear();

        public override void PlayerDataArrived()
        {
            Lines.Clear();
            Lines.Add("arrived");
        }
    }

    private sealed class Faulty : SingletonManager<Faulty>
    {
        public bool Fails { get; set; }
        public override void ClearData() => Fail();
        public override void PlayerDataArrived() => Fail();

        private void Fail()
        {
            if (Fails) throw new InvalidOperationException("Faulty");
        }
    }

    private sealed class View : Component, SceneControllerInterface
    {
        public bool IsCurrent { get; set; }
        public SceneObject? GetMenuPanel() => null;
        public SceneObject? GetUICanvas() => null;
        public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) { }
    }
}
