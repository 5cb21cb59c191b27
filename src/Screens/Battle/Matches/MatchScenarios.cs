/*
 * Stages the screens around matchmaking with prepared data, one scenario for each state worth
 * looking at. OpponentFound makes the inspect scene, waits in a coroutine until the battle button
 * can be pressed and then calls Play, where its subclasses change what is shown. Other scenarios
 * open a menu panel directly, or build on a home or map scenario and override its Prepare, Play or
 * Continue. They write to shared singletons such as UserManager and BattleManager, so values that
 * a screen reads when it opens have to be set before it is opened.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An opponent was found.</summary>
public class OpponentFound : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.NotifyPlayerDataArrived();
        // MatchmakingController.CreateBattle picks its request by this type, so it is set ahead of
        // the scene. PVP leads to an ordinary search.
        BattleManager.currentBattleType = BattleType.PVP;
        Templates.Current.Get("Scenes/InspectScene").Make().Run(Steps());
    }

    /// <summary>
    /// Runs once, after the wait in Steps. Left empty, it keeps the found opponent on screen as it
    /// is.
    /// </summary>
    protected virtual void Play() { }

    private IEnumerator<Wait> Steps()
    {
        // The pattern also fails while the scene has no instance or no button yet, so the wait
        // simply goes on. Once it has matched, Play can rely on Instance being there.
        yield return Wait.Until(static () => InspectSceneUIManager.Instance
            is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } });
        Play();
    }
}

/// <summary>The search for the next opponent takes its time.</summary>
public sealed class OpponentSearch : OpponentFound
{
    protected override void Play()
    {
        var scene = InspectSceneUIManager.Instance!;
        // Only the look of a search is set up here. StartEnemySearch isn't called, so no new
        // opponent arrives to end it.
        scene.inspectUI.ResetMatchmakingUI(showCancelButton: true);
        scene.gameManager.FadeOutAllShipEntities();
        scene.inspectUI.SetAnimateString("SEARCHING", animate: true);
    }
}

/// <summary>An opponent in a place where fires break out.</summary>
public sealed class OpponentInDanger : OpponentFound
{
    protected override void Play() => Endanger(InspectSceneUIManager.Instance!.inspectUI);

    /// <summary>
    /// Shared by the inspect scene and the map, each of which passes its own panel. It needs a
    /// current battle and a target that has already been found, so it may only run after the wait
    /// for the battle button.
    /// </summary>
    public static void Endanger(InspectUI panel)
    {
        var matches = panel.Opponent.matches;
        var battle = BattleManager.Instance.currentBattle!;
        // First throws if no background design has the fire hazard.
        battle.BackgroundId =
            Designs.All<QVBackground>().First(static place => place.HazardType == HazardType.Fire).BackgroundDesignId;
        // The hook comes after the new BackgroundId, so that the background it makes is the one
        // with the fire. The panel is then told of the same opponent again, now with the changed
        // battle.
        matches.createMatchBGDel?.Invoke();
        panel.MatchFound(battle, matches.TargetQVShip!, matches.TargetQvUser!);
    }
}

/// <summary>An opponent in a place where fires break out, looked for on the map.</summary>
public sealed class OpponentInDangerOnMap : MapScenario
{
    public override int Frames => 700;

    protected override void Continue()
    {
        GalaxySceneView.Instance!.StartPvPMatch();
        Hud.Object.Run(WhenFound());
    }

    private static IEnumerator<Wait> WhenFound()
    {
        // The panel is fetched before the wait and kept, so the map's instance must exist as soon
        // as the coroutine starts.
        var panel = GalaxySceneView.Instance!.inspectUI;
        yield return Wait.Until(() => panel.matchmakingStartBattleButton is { IsRunning: true, Interactable: true });
        OpponentInDanger.Endanger(panel);
    }
}

public sealed class OpponentForStaff : OpponentFound
{
    protected override void Play()
    {
        // Both the feature flag and the user type are changed before the buttons are enabled, so
        // that call already runs with them in place.
        FeatureManager.showDebugFeatures = true;
        UserManager.Instance.user.UserType = UserType.Administrator;
        InspectSceneUIManager.Instance!.inspectUI.EnableMatchmakingButtons();
    }
}

/// <summary>The opponent's rooms are open after a scan, and what there is to win is known.</summary>
public sealed class OpponentScanned : OpponentFound
{
    protected override void Play()
    {
        var scene = InspectSceneUIManager.Instance!;
        scene.inspectUI.RevealMatchInfo();
        scene.ToggleShipView();
        scene.ToggleShipView();
    }
}

/// <summary>The fleet's own starbase, with things to donate.</summary>
public class StarbaseInspected : OpponentFound
{
    private const int Starbase = 77, Fleet = 1;

    /// <summary>
    /// Turns the opponent that was found into a starbase of the player's own fleet: owner and
    /// player get the same AllianceId, 1. The ship and its owner are changed before UpdateInspectUI
    /// receives them, and the current battle is dropped because this is a visit.
    /// </summary>
    protected override void Play()
    {
        var scene = InspectSceneUIManager.Instance!;
        var ship = scene.gameManager.matchmakingController.TargetQVShip!;
        var owner = scene.gameManager.matchmakingController.TargetQvUser!;
        var self = UserManager.Instance.user;
        Build(ship);
        owner.AllianceId = Fleet;
        owner.AllianceName = "Tidewatch";
        owner.AllianceSpriteId = SpriteDesign.ByKey("fleet.badge.2")!.SpriteId;
        owner.Credits = 1250;
        self.AllianceId = Fleet;
        self.AllianceMembership = AllianceMembership.FleetAdmiral;
        BattleManager.Instance.currentBattle = null;
        scene.inspectUI.ResetMatchmakingUI(showCancelButton: false);
        scene.inspectUI.pvpRewardPanel.Object.Active = false;
        scene.inspectUI.UpdateInspectUI(ship, owner);
        scene.inspectUI.EnableInspectButtons();
        scene.inspectUI.starbase.donatePanel.Active = true;
        // Vorazir comes first in the list, the goods aboard after it.
        scene.inspectUI.starbase.donateItemsList.Children[1].Get<Button>()!.Click();
        scene.inspectUI.starbase.donateQuantitySlider.Value = 1200;
    }

    /// <summary>
    /// StarbaseUnderConstruction replaces this without calling it, so design 77 is never set there.
    /// </summary>
    protected virtual void Build(QVShip ship) => ship.ShipDesignId = Starbase;
}

/// <summary>A starbase that can't be entered yet. Members can hurry its yard.</summary>
public sealed class StarbaseUnderConstruction : StarbaseInspected
{
    private const int Harbor = 84;

    protected override void Build(QVShip ship)
    {
        ship.ShipDesignId = Harbor;
        ship.UpgradeShipDesignId = Harbor;
        // Counted back from the current time, so the work is three minutes old whenever the
        // scenario runs.
        ship.UpgradeStartDate = SharedManager.CurrentTime().AddMinutes(-3);
    }
}

public sealed class BattleLog : Scenario
{
    public override int Frames => 80;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.NotifyPlayerDataArrived();
        // If no panel comes back, the coroutine isn't started and no samples are filled in.
        MenuPanelController.OpenMenuPanel("BattleLogMenuPanel", canvas).OrNull()?.Run(Fill());
    }

    private static IEnumerator<Wait> Fill()
    {
        // The samples follow 0.8 seconds after the panel was opened, so that they come after what
        // it does on opening.
        yield return Wait.Seconds(0.8);
        SampleBattles.Fill();
    }
}

/// <summary>The choice of friends to whom a battle is shown.</summary>
public sealed class ShareReplay : Scenario
{
    public override int Frames => 80;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.NotifyPlayerDataArrived();
        // The friends are added before the panel opens. Each id also serves as the user id and
        // gives the trophies: 7, 8 and 9 make 280, 320 and 360.
        foreach (var (id, name) in new[] { (7, "Ooma"), (8, "Pell"), (9, "Bash") })
            UserManager.Instance.userFriends.Add(
                new QVFriend { Id = id, FriendUserId = id, Name = name, FriendTrophy = id * 40 });
        MenuPanelController.OpenMenuPanel("shareReplayFriendPanel", canvas);
    }
}

public sealed class Leagues : HomeScenario
{
    /// <summary>
    /// The same 210 trophies as in LeagueReached, but here the league menu is opened on top.
    /// </summary>
    protected override void Prepare() => UserManager.Instance.user.Trophy = 210;
    protected override void Play() => Hud.OpenLeagueMenu();
}

public sealed class LeagueReached : HomeScenario
{
    protected override void Prepare() => UserManager.Instance.user.Trophy = 210;
}

public class LegendaryDay : HomeOfACaptain
{
    protected override void Prepare()
    {
        // The base goes first, so that the values below win over any it sets.
        base.Prepare();
        UserManager.Instance.user.LeagueType = LeagueType.Legendary;
        UserManager.Instance.user.DailyPVPAttacks = 2;
        // Written on each run, so that a value stored by an earlier one doesn't decide what is
        // shown.
        Preferences.Current.SetInt(LegendaryPvPMenuPanel.FirstVisitPreference, 0);
    }

    protected override void Play()
    {
        Hud.BattleButtonClicked();
        // The server knows no legendary battles of this player. The samples take the place of its answer.
        Motion.After(Hud, 0.8, static () => SampleBattles.Fill(LeagueType.Legendary));
    }
}

/// <summary>A legend's home with what only the staff sees there, before the panel opens.</summary>
public sealed class LegendaryButton : LegendaryDay
{
    protected override void Prepare()
    {
        base.Prepare();
        SettingsManager.Instance.settings.IsDebug = true;
        FeatureManager.showDebugFeatures = true;
        UserManager.Instance.user.UserType = UserType.Administrator;
    }

    /// <summary>
    /// Overridden to do nothing: the inherited Play would press the battle button and fill in the
    /// samples.
    /// </summary>
    protected override void Play() { }
}
