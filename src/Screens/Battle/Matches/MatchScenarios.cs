using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An opponent was found.</summary>
public class OpponentFound : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        BattleManager.currentBattleType = BattleType.PVP;
        Templates.Current.Get("Scenes/InspectScene").Make().Run(Steps());
    }

    protected virtual void Play() { }

    private IEnumerator<Wait> Steps()
    {
        yield return Wait.Until(static () => InspectSceneUIManager.Instance is { inspectUI.matchmakingStartBattleButton: { IsRunning: true, Interactable: true } });
        Play();
    }
}

/// <summary>Its rooms are open, and what there is to win is known.</summary>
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

/// <summary>Battles of all outcomes, one with a name that would break a format.</summary>
public sealed class BattleLog : Scenario
{
    public override int Frames => 80;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.TellPlayerDataArrived();
        MenuPanelController.OpenMenuPanel("BattleLogMenuPanel", canvas).OrNone()?.Run(Fill());
    }

    private static IEnumerator<Wait> Fill()
    {
        yield return Wait.Seconds(0.8);
        var own = ShipManager.Instance.PlayerShip!.ShipId;
        (OutcomeType Outcome, bool Attacked, BattleType Type, string Name, string Fleet, int Minutes)[] all =
        [
            (OutcomeType.AttackerWon, true, BattleType.PVP, "Low Tide", "Tidewatch", 4), (OutcomeType.AttackerWon, false, BattleType.PVP, "Brass {9} Kettle", "Night Shift", 130),
            (OutcomeType.DefenderWon, false, BattleType.PVPRevenge, "Second Helping", "", 420), (OutcomeType.AttackerRetreated, true, BattleType.PVP, "First Notice", "", 1500),
            (OutcomeType.Draw, true, BattleType.PVP, "Cowrie", "", 1600),
        ];
        foreach (var (outcome, attacked, type, name, fleet, minutes) in all)
        {
            var battle = new QVBattle
            {
                BattleId = minutes, RandomSeed = 1, OutcomeType = outcome, BattleType = type, AttackingShipId = attacked ? own : 99, DefendingShipId = attacked ? 99 : own,
                AttackingShipName = attacked ? "" : name, DefendingShipName = attacked ? name : "", AttackingAllianceName = attacked ? "" : fleet, DefendingAllianceName = attacked ? fleet : "",
                BattleDate = SharedManager.CurrentTime().AddMinutes(-minutes), WinTrophyResult = 15, LoseTrophyResult = 10,
                AttackerWinRewardsString = "mineral:200|gas:100", DefenderWinRewardsString = "mineral:200|gas:100", DefenderLoseRewardsString = "mineral:262|gas:200",
            };
            BattleManager.Instance.ParseBattleToCollection(battle.Serialize());
        }
        BattleManager.Instance.PvPBattlesUpdateDel.Raise();
    }
}

public sealed class Leagues : HomeScenario
{
    protected override void Prepare() => UserManager.Instance.user.Trophy = 210;
    protected override void Play() => Hud.OpenLeagueMenu();
}

public sealed class LeagueReached : HomeScenario
{
    protected override void Prepare() => UserManager.Instance.user.Trophy = 210;
}

public sealed class LegendaryDay : HomeScenario
{
    protected override void Play() => Hud.OpenPanel("LegendaryPvPMenuPanel");
}
