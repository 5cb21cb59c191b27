using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class TrainingAtHomeTests : IDisposable
{
    private readonly HomeGame game = new();
    private readonly int trained;

    /// <summary>Somebody trains in the gym.</summary>
    public TrainingAtHomeTests()
    {
        game.Ask("/TestService/Fly?captain=Gant");
        game.Give("mineral:9000|gas:9000");
        var gym = game.Room(RoomType.Training);
        var member = game.Home.playerShipEntity!.characterEntities.Find(static figure => !figure.Character.IsCaptain)!;
        trained = member.Character.CharacterId;
        CharacterManager.Instance.MoveCharacterToRoom(trained, gym.Room!.RoomId, null);
        TrainingManager.Instance.AddTraining(TrainingManager.GetTrainingsFor(gym.RoomDesign!)[0].TrainingDesignId,
            trained, "", null);
        game.ComeBackAfter(TimeSpan.Zero);
        Assert.NotEqual(0, Member.Character.TrainingDesignId);
    }

    public void Dispose() => game.Dispose();

    private CharacterEntity Member => game.Home.playerShipEntity!.GetCharacterEntityByCharacterId(trained)!;

    /// <summary>The news opens once the new ship has been touched and the hand is at rest.</summary>
    private void ComeBackWhenItIsOver()
    {
        game.ComeBackAfter(TimeSpan.FromDays(2));
        for (var i = 0; i < 20 && !MenuPanelController.IsMenuPanelOpen; i++)
        {
            game.Click(new Vector2(900, 660));
            game.Game.Frames(60);
        }
        while (MenuPanelController.IsMenuPanelOpen)
        {
            MenuPanelController.CloseAllMenuPanels();
            game.Settle();
        }
    }

    [Fact]
    public void Other_training_can_be_chosen_by_the_same_numbers_as_on_the_crew_members_sheet()
    {
        game.Click(game.Seen(Member.Object));
        game.Click("Training");
        game.Click("Cancel Training");
        game.Click("Yes");
        MenuPanelController.GetVisibleMenuPanel()!.HandleClose();
        game.Settle();
        Assert.Equal(0, Member.Character.TrainingDesignId);
        game.Click(game.Seen(Member.Object));
        game.Click("Train");
        var menu = World.Current.Find<GymMenuPanel>()!;
        var sheet = CrewStats.Of(Member.Character, showsNextLevel: false)
            .Select(static row => (row.Stat.Title, row.Stat.Value));
        Assert.Equal(9, menu.statsPanel.GetAll<AttributeMenuItem>()
            .Select(static line => (line.titleText.Text, line.barText.Text)).Intersect(sheet).Count());
        var chosen = menu.itemsList.GetAll<GymItem>().ElementAt(1);
        game.Click(Hand.Middle(chosen.Object));
        game.Click(Hand.Middle(menu.confirmTrainingButton.Object));
        Assert.Equal(chosen.Design!.TrainingDesignId, Member.Character.TrainingDesignId);
    }

    [Fact]
    public void The_sign_over_a_trained_crew_member_opens_the_results_and_then_disappears()
    {
        ComeBackWhenItIsOver();
        game.Click(game.Seen(Member.notification!.Object));
        Assert.IsType<TrainingResultsMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
        game.Hand.Key(Key.Escape);
        game.Settle();
        Assert.Null(Member.notification.OrNull());
    }

    [Fact]
    public void Crew_whose_gym_was_stored_come_back_aboard_with_their_results()
    {
        game.Home.rooms.StoreRoom(game.Room(RoomType.Training).Room!);
        game.Settle();
        ComeBackWhenItIsOver();
        game.Hud.ShowCharacterInventory();
        game.Settle();
        // Nobody else is there for a click to hit.
        game.Drag(Hand.Middle(game.Hud.dictCharacterInventory[trained].Object),
            game.Seen(game.Room(RoomType.Engine).Object));
        Assert.Equal(RoomType.Engine, Member.CurrentRoom!.RoomDesign!.RoomType);
        game.Click(game.Seen(Member.Object));
        game.Pass(TimeSpan.FromSeconds(2));
        Assert.IsType<TrainingResultsMenuPanel>(MenuPanelController.GetVisibleMenuPanel());
        MenuPanelController.GetVisibleMenuPanel()!.HandleClose();
        game.Settle();
        Assert.Equal(0, Member.Character.TrainingDesignId);
    }

    [Fact]
    public void Training_that_ends_while_the_player_is_asked_is_not_called_cancelled()
    {
        game.Click(game.Seen(Member.Object));
        game.Click("Training");
        game.Click("Cancel Training");
        game.Pass(TimeSpan.FromSeconds(Member.Character.TrainingTimeRemaining + 1));
        game.Click("Yes");
        Assert.Equal("Training Complete", MenuPanelController.GetVisibleMenuPanel()!.titleText.Text);
    }

    [Fact]
    public void Crew_whose_gym_was_stored_and_put_back_go_on_training_there_and_work_nowhere_else()
    {
        var gym = game.Room(RoomType.Training).Room!;
        var shield = game.Room(RoomType.Shield);
        var place = game.Seen(shield.Object);
        game.Home.rooms.StoreRoom(gym);
        game.Home.rooms.Place(gym, shield.Room!.Row, shield.Room.Column, shield.Room);
        game.Settle();
        game.Hud.ShowCharacterInventory();
        game.Settle();

        game.Drag(Hand.Middle(game.Hud.dictCharacterInventory[trained].Object),
            game.Seen(game.Room(RoomType.Reactor).Object));
        Assert.Equal(QVCharacter.Trains, World.Current.Find<AlertPanel>()!.message.Text);
        game.Click("OK");
        game.Drag(Hand.Middle(game.Hud.dictCharacterInventory[trained].Object), place);
        Assert.Equal(RoomType.Training, Member.CurrentRoom!.RoomDesign!.RoomType);
        Assert.True(Member.Character.IsTraining);
    }
}
