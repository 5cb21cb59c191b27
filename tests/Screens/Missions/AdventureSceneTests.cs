/*
 * Plays the adventure scene from the choice of the crew to the return home, once to victory and
 * once to surrender, and checks what the ship has gained. Begin goes through the story into the
 * scene, Tap picks figures, and AwaitCommand holds the test until the player may act. Scene looks
 * up the running controller on each use and counts on there being one, so it belongs after Begin.
 * Effects take frames to show, so clicks are followed by a wait for what they bring about.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>A player leads the crew through an adventure by clicks, against the real server.</summary>
public sealed class AdventureSceneTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    private static AdventureSceneController Scene => AdventureSceneController.Instance!;

    [Fact]
    public void Three_of_a_captains_crew_win_and_bring_home_what_was_promised()
    {
        game.Ask("/TestService/Fly?captain=Neeva");
        AlertController.ForceDisconnect();
        // Waiting for LoadingScene first keeps a MainScene that is still active from ending the
        // wait at once.
        foreach (var scene in (string[])["LoadingScene", "MainScene"])
            game.Game.Until(() => Scenes.Current.ActiveName == scene);
        game.ArriveAtHome();
        Begin();

        // ToList settles the three figures before the first tap, as tapping changes the selection
        // while the loop runs.
        foreach (var figure in Scene.Battle.playerCharacterEntities.Take(3).ToList()) Tap(figure);
        Assert.Equal(3, Scene.Battle.selectedCharacterEntities.Count);
        // A second tap takes a figure out again, and those who stay must be numbered anew from 1
        // without a gap.
        Tap(Scene.Battle.selectedCharacterEntities[0]);
        Assert.Equal(["1", "2"],
            Scene.Battle.selectedCharacterEntities.Select(static figure => figure.groundCircleText!.Text));
        Tap(Scene.Battle.playerCharacterEntities.First(static figure =>
            !Scene.Battle.selectedCharacterEntities.Contains(figure)));
        // The ids are noted now because the experience of just these three is compared after the
        // return.
        var chosen = Scene.Battle.selectedCharacterEntities.Select(static figure => figure.Id).ToList();
        var minerals = ShipManager.Instance.PlayerShip!.TotalMinerals;
        var experience = Experience(chosen);
        game.Click("START (3/3 CREW)");

        // A player who stays after all goes on with the chosen ability.
        AwaitCommand();
        var acting = Scene.Battle.currentTurnCharacter!;
        acting.AdventureChargeAction();
        game.Click(Scene.controlPanel.chargeCommandButton.Object);
        game.Click(Scene.controlPanel.escapeButton.Object);
        game.Click("No");
        Tap(Scene.Battle.battleCharacterEntities.First(static figure => figure.targetAble));
        // The blow has landed only when the charge is used up. Waiting for the commands alone
        // could end too early, before they are locked.
        game.Game.Until(() => !acting.charged);
        AwaitCommand();

        // One blow by a command, one by a tap alone, the rest by itself.
        foreach (var isCommanded in (bool[])[true, false])
        {
            // The second time round no command is clicked, so the tap on the enemy must be enough
            // for an attack.
            if (isCommanded) game.Click("ATTACK");
            var victim = Scene.Battle.LivingEnemyCharacters()[0];
            var health = victim.Hp;
            Tap(victim);
            game.Game.Until(() => victim.Hp < health);
            // The player reads what is left, and can't choose again yet.
            Assert.Equal(victim.Character, Scene.controlPanel.enemyStatsPanel.QVCharacter);
            // The panel stays in sight but locked, which is why AwaitCommand asks for both
            // properties.
            Assert.True(Scene.controlPanel.commandsPanel is { Interactable: false, Object.Active: true });
            AwaitCommand();
        }
        game.Click("ATTACK");
        game.Click("AUTO-BATTLE: DISABLED");
        game.Click("Cancel");
        // The button shows the present speed, so each click finds its text only if the one before
        // has raised the speed: x1, x2, x3.
        for (var i = 0; i < 3; i++) game.Click($"Battle Speed: x{i + 1}");
        game.Until(static () => Scene.endPanel.Object.Active, 0.05);
        Assert.True(Scene.endPanel.victoryPanel.Object.Active);

        game.Game.Frames(60);
        game.Click("Continue");
        game.Game.Until(static () => Scene.storyEndPanel.Object.Active);
        // The number of lines in the closing story isn't fixed here: it is urged on until the
        // scene has changed.
        while (Scenes.Current.ActiveName == "AdventureScene")
        {
            Scene.storyEndPanel.ContinueMissionStory();
            game.Game.Frames(30);
        }
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        Assert.Equal(minerals + 300, ShipManager.Instance.PlayerShip!.TotalMinerals);
        Assert.True(Experience(chosen) > experience);
        game.BothCountTheSame();
    }

    [Fact]
    public void A_player_who_surrenders_goes_home_without_a_fight()
    {
        Begin();
        // A crew member who is tapped twice jumps back to where the others are waiting.
        var hasty = Scene.Battle.playerCharacterEntities[0];
        var place = Hand.Middle(hasty.container);
        // The second click comes after five frames, while the figure may be on its way, so its
        // middle is looked up again. Sixty frames later it must stand exactly where it began, with
        // nobody selected.
        game.Hand.Click(place);
        game.Game.Frames(5);
        game.Hand.Click(Hand.Middle(hasty.container));
        game.Game.Frames(60);
        Assert.Equal((0, place), (Scene.Battle.selectedCharacterEntities.Count, Hand.Middle(hasty.container)));

        // Answering No must leave the adventure running, and the same question can then be asked
        // again.
        game.Click("Surrender");
        game.Click("No");
        Assert.False(Scene.endPanel.Object.Active);
        game.Click("Surrender");
        game.Click("Yes");
        game.Click("Continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        game.BothCountTheSame();
    }

    /// <summary>
    /// Adds up Xp for the given ids only, so gains of crew members who stayed behind can't make the
    /// test pass.
    /// </summary>
    private static int Experience(List<int> crew) =>
        ShipManager.Instance.PlayerShip!.QVMainCharacters.Where(member => crew.Contains(member.CharacterId))
            .Sum(static member => member.Xp);

    private void AwaitCommand() =>
        game.Game.Until(static () => Scene.controlPanel.commandsPanel is { Interactable: true, Object.Active: true });

    private void Tap(CharacterAdventureEntity figure)
    {
        game.Hand.Click(Hand.Middle(figure.container));
        game.Game.Frames(20);
    }

    private void Begin()
    {
        PracticeMission.Begin(2);
        game.Game.Until(static () => Scenes.Current.ActiveName == "StoryScene");
        game.Game.Until(static () => World.Current.Find<StorySelection>() != null);
        game.Settle();
        game.Click("Upper deck");
        game.Click("Continue");
        // The pattern is false for null as well, so the wait covers both a missing controller and
        // one whose controls are still hidden.
        game.Game.Until(static () => AdventureSceneController.Instance.OrNull() is { uiLayer.Active: true });
        game.Game.Frames(40);
    }
}
