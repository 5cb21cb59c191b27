/*
 * Plays set pieces of the adventure screens: a story speech, the two result panels, and the
 * adventure scene at successive moments. The panel scenarios make a template and fill it directly.
 * Those derived from AdventureScenario go through the real scene instead: Open sets the battle and
 * the step, Steps waits for the preparation, and Play then taps and clicks as a player would. They
 * therefore depend on the scene's own timing and input rules.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A speaker in a story, with more to say.</summary>
public sealed class StorySpeaks : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas) =>
        Templates.Current.Get("Widgets/StorySpeech").Make<StoryTeller>(canvas)
            .Tell(["[userprofile]Captain: [username] here. Is that door always open?", "It is now."]);
}

/// <summary>
/// The last of the crew is shown as fallen and the others as survivors. The minerals are chosen to
/// pass the capacity: 1800 and 600 make 2400, against room for 2000.
/// </summary>
public sealed class AdventureWon : Scenario
{
    public override int Frames => 200;

    public override void Open(SceneObject canvas)
    {
        var crew = CurrentPlayer.Instance.Ship!.Characters;
        var panel = Templates.Current.Get("Widgets/VictoryPanel").Make<VictoryPanel>(canvas);
        panel.ShowVictory(crew[..^1], crew[^1..]);
        panel.AnimateVictoryRewards(new(new QVBattle { BattleDate = SharedManager.CurrentTime() }, new QVMissionEvent
        {
            RewardString = "item:60x2"
        })
        { Minerals = 600, OriginalMinerals = 1800, MineralCapacity = 2000, XpGains = 240 });
    }
}

/// <summary>
/// The whole crew is listed as fallen, and its first member also takes the place of the enemy that
/// is shown.
/// </summary>
public sealed class AdventureLost : Scenario
{
    public override void Open(SceneObject canvas)
    {
        var crew = CurrentPlayer.Instance.Ship!.Characters;
        Templates.Current.Get("Widgets/DefeatPanel").Make<DefeatPanel>(canvas)
            .ShowDefeat("ALL CREW ARE KIA, LETS REGROUP AND TRY AGAIN!".Translate(), showLosses: false, crew, crew[0]);
    }
}

/// <summary>The scene with the crew of a captain, on its way to one of the world's adventures.</summary>
public abstract class AdventureScenario : Scenario
{
    private const int UpperDeck = 22;

    public override int Frames => 200;

    protected static AdventureSceneController Scene => AdventureSceneController.Instance!;

    public override void Open(SceneObject canvas) => PracticeBattle.Ask("Pim", "Neeva", battle =>
    {
        // Both have to be set before the scene is made, since its code reads the battle and the
        // step from BattleManager.
        BattleManager.Instance.currentBattle = battle;
        // First throws if the designs hold no step with this id, so the scenarios depend on that
        // step being there.
        BattleManager.Instance.missionEvent = Designs.All<MissionDesign>()
            .SelectMany(static mission => mission.MissionEvents).First(static step => step.MissionEventId == UpperDeck);
        Templates.Current.Get("Scenes/AdventureScene").Make().Run(Steps());
    });

    /// <summary>Begins once the crew is in place.</summary>
    protected abstract IEnumerator<Wait> Play();

    protected static void Choose(int count)
    {
        // Take gives fewer figures without complaint if the crew is smaller than the count.
        foreach (var figure in Scene.Battle.playerCharacterEntities.Take(count)) Tap(figure);
    }

    protected static void Tap(CharacterAdventureEntity figure)
    {
        // The order matters: the scene measures a click from the last press and ignores it after
        // half a second. Without the Down a tap would be measured from some earlier press, and
        // without the Up the figure would count as held.
        foreach (var kind in (PointerKind[])[PointerKind.Down, PointerKind.Up, PointerKind.Click])
            figure.container.Get<PointerEvents>()!.Handle(kind, new PointerEvent());
    }

    private IEnumerator<Wait> Steps()
    {
        // Prepare activates this layer after it has made the crew and filled the shelf, so from
        // here on the figures can be tapped.
        yield return Wait.Until(static () => Scene.uiLayer.Active);
        yield return Wait.For(Scene.Run(Play()));
    }
}

/// <summary>
/// Two of the three lines are filled, so the picture has both chosen crew and a free place.
/// </summary>
public sealed class AdventurePreparation : AdventureScenario
{
    protected override IEnumerator<Wait> Play()
    {
        Choose(2);
        yield return Wait.Seconds(1);
    }
}

/// <summary>The sides come up, before the first turn.</summary>
public sealed class AdventureBegins : AdventureScenario
{
    protected override IEnumerator<Wait> Play()
    {
        Choose(3);
        Scene.startAdventureButton.Click();
        // StartAdventure waits one second, too, before it starts the battle, so this ends at about
        // that moment.
        yield return Wait.Seconds(1);
    }
}

/// <summary>
/// Waits for the commands instead of a fixed time, because the length of the way to the first
/// player turn depends on the fight.
/// </summary>
public sealed class AdventureTurn : AdventureScenario
{
    public override int Frames => 500;

    protected override IEnumerator<Wait> Play()
    {
        Choose(3);
        Scene.startAdventureButton.Click();
        yield return Wait.Until(static () => Scene.controlPanel.commandsPanel.Object.Active);
    }
}

public sealed class AdventureTarget : AdventureScenario
{
    public override int Frames => 520;

    protected override IEnumerator<Wait> Play()
    {
        Choose(3);
        Scene.startAdventureButton.Click();
        yield return Wait.Until(static () => Scene.controlPanel.commandsPanel.Object.Active);
        // Takes the first button by its position in the panel, so a new order of the buttons
        // changes what this plays.
        Scene.controlPanel.commandsPanel.Object.GetAll<Button>()[0].Click();
    }
}

public sealed class AdventureBlow : AdventureScenario
{
    public override int Frames => 560;

    protected override IEnumerator<Wait> Play()
    {
        Choose(3);
        Scene.startAdventureButton.Click();
        yield return Wait.Until(static () => Scene.controlPanel.commandsPanel.Object.Active);
        Scene.controlPanel.commandsPanel.Object.GetAll<Button>()[0].Click();
        // This tap reaches PickTarget if the target panel is open and the enemy can be targeted.
        // With the commands still open and usable it would strike directly.
        Tap(Scene.Battle.enemyCharacterEntities[0]);
    }
}
