using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Looking for opponents, with a server that takes its time.</summary>
public sealed class MatchSearchTests : IDisposable
{
    private readonly HomeGame game = new();
    private readonly ManualResetEventSlim answered = new();

    public void Dispose()
    {
        answered.Set();
        game.Dispose();
        answered.Dispose();
    }

    [Fact]
    public void A_player_who_left_a_slow_search_still_finds_an_opponent_in_the_next_one()
    {
        game.Server.Trouble = path => path.EndsWith("CreateBattle9", StringComparison.Ordinal) ? new(Change: reply =>
        {
            answered.Wait();
            return reply;
        }) : null;
        Search();
        game.Game.Until(() => Searches == 1, 60);
        game.Hand.Click(Kit.Hand.Middle(InspectSceneUIManager.Instance!.inspectUI.matchmakingCancelButton.Object));
        game.Game.Until(static () => MainSceneController.Instance is { gameReady: true }, 60);

        Search();
        game.Game.Frames(200);
        Assert.Equal(1, Searches);
        Assert.Matches(@"^SEARCHING\.{1,3}$",
            InspectSceneUIManager.Instance!.inspectUI.matchmakingMiddleScreenText.Text);
        answered.Set();
        game.Game.Until(static () => InspectSceneUIManager.Instance
            is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } }, 60);
        Assert.Equal(2, Searches);
    }

    /// <summary>A file takes minutes to fail on a broken line.</summary>
    [Fact]
    public void A_player_waiting_for_the_opponents_pictures_can_leave()
    {
        foreach (var path in DesignTables.Files.All.Select(static file => file.PathOnDevice).OfType<string>()
                .Where(File.Exists))
            File.Delete(path);
        game.Server.Trouble =
            static path => path.StartsWith("/assets/", StringComparison.Ordinal) ? new(IsSilent: true) : null;
        Search();
        game.Game.Until(static () => World.Current.Find<AssetDownloadPanelController>() is { IsRunning: true }, 60);
        game.Game.Frames(60);
        game.Server.Trouble = static _ => null;
        game.Hand.Key(Key.Escape);
        game.Game.Until(static () => MainSceneController.Instance is { gameReady: true }, 60);
        Assert.Equal((null, false), (BattleManager.Instance.currentBattle, AlertController.IsAnyAlertOpen));
    }

    [Fact]
    public void A_player_who_only_looked_can_still_take_revenge()
    {
        Search();
        game.Game.Until(static () => InspectSceneUIManager.Instance
            is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } }, 60);
        // As the search for revenge left it.
        var lost = BattleManager.RevengeQvBattle = new QVBattle { BattleType = BattleType.PVPLocked };
        game.Hand.Click(InspectSceneUIManager.Instance!.inspectUI.matchmakingCancelButton.Object);
        game.Game.Until(static () => MainSceneController.Instance is { gameReady: true }, 60);
        Assert.Equal(BattleType.PVP, lost.BattleType);
    }

    [Fact]
    public void A_player_who_cant_pay_for_the_next_search_keeps_the_opponent()
    {
        Search();
        game.Game.Until(static () => InspectSceneUIManager.Instance
            is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } }, 60);
        var found = BattleManager.Instance.currentBattle!.BattleId;
        UserManager.Instance.user.TotalBattleSearches = SettingsManager.Instance.settings.MaxBattleSearches + 1;
        ShipManager.Instance.PlayerShip!.TotalMinerals = 10;
        InspectSceneUIManager.Instance!.SearchForAnotherEnemy();
        game.Game.Frames(100);
        Assert.StartsWith("Buy 40 Minerals", World.Current.Find<OptionPanel>()?.content.Text,
            StringComparison.Ordinal);
        Assert.Equal((1, found), (Searches, BattleManager.Instance.currentBattle?.BattleId));
    }

    [Fact]
    public void Before_a_battle_each_ship_comes_from_its_own_side()
    {
        Search();
        game.Game.Until(static () => InspectSceneUIManager.Instance
            is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } }, 60);
        game.Hand.Click(InspectSceneUIManager.Instance!.inspectUI.matchmakingStartBattleButton.Object);
        game.Game.Until(static () => World.Current.Find<VSTransitionScreen>() is { IsVisible: true }, 60);
        var announced = World.Current.Find<VSTransitionScreen>()!;
        Assert.Equal((-1, 1), (Side(announced.leftShip), Side(announced.rightShip)));

        // On which side of its place the player sees it.
        static int Side(ShipPicture ship) => Math.Sign(
            ship.Object.Parent!.ToWorldPoint(new Vector3(ship.Object.DrawOffset.Place, 0)).X
                - ship.Object.Parent.ToWorldPoint(default).X);
    }

    [Fact]
    public void An_announced_battle_does_not_begin_after_the_game_restarts()
    {
        var hasBegun = false;
        AlertController.ToggleVSTransitionScreen(true, null, () => hasBegun = true);
        game.Game.Frames(100);
        AlertController.ForceDisconnect();
        game.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.ArriveAtHome();
        Assert.False(hasBegun);
    }

    private int Searches
    {
        get
        {
            lock (game.Server.Asked)
                return game.Server.Asked.Count(static path => path.EndsWith("CreateBattle9", StringComparison.Ordinal));
        }
    }

    private void Search()
    {
        MatchStart.Search();
        game.Game.Until(static () => InspectSceneController.Instance is { IsRunning: true }, 60);
    }
}
