/*
 * Stages the events menu, the panels around it and the home display in chosen states. Each
 * scenario writes the player's record, and settings where needed, before it opens a panel, because
 * panels fill themselves from these as they open. Scenarios derived from EventsShown pass their
 * progress to its constructor and may override Show to move to another page once the menu is
 * there. Finals holds the state that the tournament's finals need.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A player whose ship gets to see all events, and who may be partway through one.</summary>
public abstract class EventsShown(int challenge = 0, int wins = 0, int losses = 0) : Scenario
{
    internal const int LiveChallenge = 22002, ShipChallenge = 22003;

    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        ShipManager.Instance.PlayerShip!.ShipDesignId = 3;
        var player = UserManager.Instance.user;
        // Both ids are set, since the page offers a fight only if the last challenge is also the
        // joined one. Zero leaves the player outside any challenge.
        player.ChallengeDesignId = challenge;
        player.LastChallengeDesignId = challenge;
        player.ChallengeWins = wins;
        player.ChallengeLosses = losses;
        Show(MenuPanelController.OpenMenuPanel("Events/EventsMenuPanel", canvas)!.Get<EventsMenuPanel>()!);
    }

    /// <summary>
    /// Runs after the menu has opened. Changes to the player made here reach a page only if it is
    /// filled again, so overrides make them before they switch pages.
    /// </summary>
    protected virtual void Show(EventsMenuPanel menu) { }
}

public sealed class EventsLive() : EventsShown(LiveChallenge, wins: 2, losses: 1);
public sealed class EventsLiveWon() : EventsShown(LiveChallenge, wins: 5, losses: 2);

/// <summary>
/// Without arguments the challenge is 0, so the page shows ships to a player who hasn't joined.
/// </summary>
public sealed class EventsShips : EventsShown
{
    protected override void Show(EventsMenuPanel menu) => menu.ShowShipChallenges();
}

/// <summary>Two ships are beaten, the third is waiting.</summary>
public sealed class EventsShipsMet() : EventsShown(ShipChallenge, wins: 2)
{
    protected override void Show(EventsMenuPanel menu)
    {
        // With 2 wins, the cells at 0 and 1 are beaten and the one at 2 is only revealed. The ids
        // must be there before the page is filled.
        UserManager.Instance.user.ChallengeShipDesignIds = [1, 2, 3];
        menu.ShowShipChallenges();
    }
}

/// <summary>All the ships are beaten, and the rewards collected.</summary>
public sealed class EventsShipsBeaten : EventsShown
{
    /// <summary>
    /// The player is no longer in the challenge: ChallengeDesignId stays 0 and only the last id
    /// names it. The page then takes the progress from the paid wins, provided that the challenge
    /// asks for no more than 4. The base class has reset the last id to 0, so it is set here.
    /// </summary>
    protected override void Show(EventsMenuPanel menu)
    {
        var player = UserManager.Instance.user;
        player.LastChallengeDesignId = ShipChallenge;
        player.ChallengeWins = 4;
        player.ChallengeWinsPaid = 4;
        player.ChallengeShipDesignIds = [1, 2, 3, 4];
        menu.ShowShipChallenges();
    }
}

public sealed class LiveMatchSearch : Scenario
{
    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel("Events/LiveMatchPanel", canvas);
}

/// <summary>Another player, whose game is still loading.</summary>
public sealed class LiveMatchFound : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        var panel = MenuPanelController.OpenMenuPanel("Events/LiveMatchPanel", canvas)!.Get<LiveMatchPanel>()!;
        PracticeBattle.Ask("Neeva", own: "", battle =>
        {
            // The battle is completed before the panel receives it.
            battle.BattleType = BattleType.Friendly;
            battle.ChallengeDesignId = EventsShown.LiveChallenge;
            panel.InitializeMatch(battle);
            panel.player1.ShowLoaded(percentage: 100);
            panel.player2.ShowLoaded(percentage: 60);
        });
    }
}

public sealed class ChallengeShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        var player = UserManager.Instance.user;
        player.ChallengeDesignId = EventsShown.LiveChallenge;
        player.LastChallengeDesignId = EventsShown.LiveChallenge;
        player.ChallengeWins = 1;
        // No challenge is handed to the panel, so it falls back on the one that the player has
        // joined.
        MenuPanelController.OpenMenuPanel("ChallengeMenuPanel", canvas);
    }
}

public sealed class EventsGames : EventsShown
{
    protected override void Show(EventsMenuPanel menu) => menu.ShowWarGames();
}

public sealed class WarGameRewardsShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        // Key 1 is the challenge looked up below. Rank 20 is thus seen among 60 players.
        ChallengeManager.Instance.challengeTotalUsersDict[1] = 60;
        MenuPanelController.OpenMenuPanel("Events/WarGamesRewardsMenuPanel", canvas)!.Get<WarGamesRewardsMenuPanel>()!
            .UpdateChallengeRewards(Designs.Find<ChallengeDesign>(1)!, currentRank: 20);
    }
}

/// <summary>Events and the season on the home display.</summary>
public sealed class HomeWithEvents : HomeOfACaptain
{
    public override int Frames => 260;

    protected override void Prepare()
    {
        base.Prepare();
        var player = UserManager.Instance.user;
        player.ChallengeDesignId = EventsShown.LiveChallenge;
        player.LastChallengeDesignId = EventsShown.LiveChallenge;
        player.ChallengeWins = 2;
        player.ChallengeLosses = 3;
        // The points are tied to the season that is active now, so one must exist when this runs.
        player.UserSeason =
            new UserSeason { SeasonDesignId = SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId, Points = 160 };
    }

    protected override void Play() => Hud.galaxyButton.Active = true;
}

/// <summary>A tournament's finals, for a member of a fleet in a division.</summary>
public sealed class EventsFinals : EventsShown
{
    public override void Open(SceneObject canvas)
    {
        // Comes first because the base method opens the menu. That method sets the ship and the
        // challenge fields only, and so leaves the finals' state alone.
        Finals.Prepare();
        base.Open(canvas);
    }
}

public sealed class TournamentShown : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        // In the finals the panel opens on its rewards and marks the player's place.
        Finals.Prepare();
        MenuPanelController.OpenMenuPanel(nameof(DivisionTournamentMenuPanel), canvas);
    }
}

public sealed class TournamentRules : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        var panel = MenuPanelController.OpenMenuPanel(nameof(DivisionTournamentMenuPanel), canvas)!
            .Get<DivisionTournamentMenuPanel>()!;
        // The panel picks a tab itself once its downloads are done, and would override a choice
        // made earlier. Hence the delay.
        Motion.After(panel, 1, () => panel.ShowTab(DivisionTournamentMenuPanel.Rules));
    }
}

public sealed class TournamentWithoutFinals : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel(nameof(TournamentMenuPanel), canvas);
}

/// <summary>A loyal captain's discount needs the most room.</summary>
public sealed class RewardStore : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        // Set before opening, so that the shop starts with these points.
        UserManager.Instance.user.TournamentRewardPoints = 130;
        UserManager.Instance.user.PurchaseRewardPoints = 1200;
        MenuPanelController.OpenMenuPanel(nameof(TournamentRewardShopMenuPanel), canvas);
    }
}

internal static class Finals
{
    public static void Prepare()
    {
        // A long final lets the scenario show it without waiting for the end of the month.
        SettingsManager.Instance.settings.TournamentFinalDuration = 30;
        var player = UserManager.Instance.user;
        // The free searches of this day are used up, so that the price shows.
        player.TotalBattleSearches = SettingsManager.Instance.settings.MaxBattleSearches + 1;
        // Dates the record to now, so the used searches count for the current day.
        player.UpdateDate = SharedManager.CurrentTime();
        player.AllianceId = 1;
        player.AllianceScore = 86;
        player.TournamentBonusScore = 1;
        player.AllianceJoinDate = SharedManager.CurrentTime().AddMonths(-3);
        player.UserRanking = 7;
        // The id matches the player's AllianceId above, and the division makes the fleet one that
        // takes part in the finals. The bonus stars stay hidden for a player outside a division.
        AllianceManager.Instance.PlayerQvAlliance =
            new QVAlliance { AllianceId = 1, AllianceName = "Night Shift", DivisionDesignId = 2, Score = 900 };
    }
}
