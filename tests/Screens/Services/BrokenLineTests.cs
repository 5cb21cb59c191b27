using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class BrokenLineTests
{
    private const int MarketDay = 21001;

    /// <summary>The server sends its news before the first game is back, so nobody hears it.</summary>
    [Fact]
    public void Events_during_a_server_restart_are_known_without_a_new_login()
    {
        using var player = new HomeGame();
        using var officer = new HomeGame(on: player);
        officer.Ask("/TestService/Fleet?rank=Commander");
        officer.ComeBackAfter(TimeSpan.Zero);
        var fleet = Me.AllianceId;
        using (player.Turn())
        {
            player.Ask($"/TestService/Fleet?rank=Ensign&allianceId={fleet}");
            player.ComeBackAfter(TimeSpan.Zero);
            Assert.True(player.Hud.allianceButton.Active);
        }
        player.Server.Trouble =
            static path => path.StartsWith("/app/", StringComparison.Ordinal) ? new Trouble(IsLost: true) : null;
        player.Server.Restart();
        int exile, before;
        using (player.Turn())
        {
            (exile, before) = (Me.Id, UserManager.Vorazir);
            player.Game.Until(static () => PusherManager.Instance.ConnectionState != PushState.Connected);
            player.Ask("/TestService/Give?rewards=vorazir:70");
            player.Ask($"/TestService/Day?situationDesignId={MarketDay}");
        }
        AllianceManager.Instance.SetMembership(exile, nameof(AllianceMembership.None),
            static failure => Assert.Null(failure));
        officer.Settle();
        player.Server.Trouble = static _ => null;

        using var turn = player.Turn();
        var home = player.Home;
        player.Until(() => Me.AllianceId == 0 && UserManager.Vorazir == before + 70
            && SituationManager.Instance.Situations.Exists(static situation =>
                situation is { SituationDesignId: MarketDay, IsActive: true }));
        player.Settle();
        Assert.Equal((home, false, false),
            (player.Home, player.Hud.allianceButton.Active, AlertController.IsAnyAlertOpen));
    }

    private static QVUser Me => UserManager.Instance.user;
}
