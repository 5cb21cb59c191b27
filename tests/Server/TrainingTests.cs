using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class TrainingTests : IDisposable
{
    private const int Gym = 15, RepairDrill = 4, HeavyWeights = 23002, SportsScience = 23001;

    private readonly TestServer server = new();
    private readonly TestPlayer player;
    private readonly int member;

    public TrainingTests()
    {
        player = server.Captain("device-of-one");
        member = server.As(player, static ask =>
        {
            var gym = new QVMainRoom { RoomDesignId = Gym, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal };
            ask.Save(gym);
            var crew = Crews.Add(ask, Designs.All<CharacterDesign>().First(static design =>
                design is { TrainingCapacity: > 50, SpecialAbilityType: not SpecialAbilityType.None }));
            crew.RoomId = gym.RoomId;
            ask.Save(crew);
            return crew.CharacterId;
        });
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Training_ends_with_what_was_promised_whenever_the_player_looks()
    {
        var gas = Gas();
        var begun = Begin(RepairDrill).Record<QVMainCharacter>("Character");
        Assert.Equal(gas - 200, Gas());
        Assert.InRange(begun.TrainingData.Count, 6, 15);
        Assert.NotEqual("", Begin(RepairDrill).Message);
        Assert.NotEqual("", Ask("FinishTraining").Message);
        server.Restart();
        server.Pass(TimeSpan.FromMinutes(30));
        Assert.InRange(Ask("GetTrainingUpdate").Record<QVMainCharacter>("Character").TrainingData.Count, 0,
            begun.TrainingData.Count);
        server.Pass(TimeSpan.FromMinutes(31 + 60 * 4));
        var trained = Ask("FinishTraining").Record<QVMainCharacter>("Character");
        Assert.Equal((begun.TrainingData.Count, 20, 0),
            (trained.RepairImprovement, trained.Xp - begun.Xp, trained.TrainingDesignId));
        Assert.Equal(13 - 4, Fatigue());
        Assert.Equal(trained.RepairImprovement,
            Ask("FinishTraining").Record<QVMainCharacter>("Character").RepairImprovement);
    }

    [Fact]
    public void Training_stopped_halfway_brings_half()
    {
        var gas = Gas();
        var begun = Begin(RepairDrill).Record<QVMainCharacter>("Character");
        server.Pass(TimeSpan.FromMinutes(30));
        var answer = Ask("CancelTraining");
        var trained = answer.Record<QVMainCharacter>("Character");
        Assert.InRange(trained.RepairImprovement, begun.TrainingData.Count(static point => point.Seconds < 1790),
            begun.TrainingData.Count(static point => point.Seconds < 1820));
        Assert.Equal((gas - 100, 6, 10), (Gas(), Fatigue(), trained.Xp - begun.Xp));
        Assert.Equal(gas - 100, answer.Record<QVMainItem>("Item").Quantity);
    }

    /// <summary>Protein bars work while somebody trains.</summary>
    [Fact]
    public void Nobody_learns_more_than_there_is_room_for()
    {
        Begin(RepairDrill);
        var capacity = server.As(player, ask =>
        {
            var crew = Crews.Find(ask, member);
            crew.HpImprovement = crew.TotalTrainingCapacity - 2;
            ask.Save(crew);
            return crew.TotalTrainingCapacity;
        });
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal(capacity, Ask("FinishTraining").Record<QVMainCharacter>("Character").TrainingUsed);
    }

    /// <summary>The player hears it before paying.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void Nobody_is_promised_more_than_there_is_room_for(int space, int max)
    {
        Assert.InRange(Promised(50), 2, 50);
        Assert.Equal(max, Promised(space));

        int Promised(int left) => server.As(player, ask =>
        {
            var crew = Crews.Find(ask, member);
            crew.HpImprovement = crew.TotalTrainingCapacity - left;
            return TrainingGain.Of(crew, Designs.Find<TrainingDesign>(RepairDrill)!, EnhancementType.Repair).Min;
        });
    }

    /// <summary>Crew whose gym was stowed come aboard again, and show there what the training has brought.</summary>
    [Fact]
    public void Crew_whose_gym_was_stored_are_not_lost()
    {
        Begin(RepairDrill);
        var (gym, quarters) = server.As(player,
            ask => (Crews.Find(ask, member).RoomId, ask.Ship.QVMainRooms.First(room => CharacterManager.CanStandIn(room)
                && ask.Ship.QVMainCharacters.All(crew => crew.RoomId != room.RoomId)).RoomId));
        Assert.Equal("", player.Ask("/RoomService/RemoveRoom", ("roomId", gym)).Message);
        Assert.NotEqual("", Move(quarters));
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal("", Move(quarters));
        Assert.NotEqual(0, Ask("FinishTraining").Record<QVMainCharacter>("Character").RepairImprovement);

        string Move(int room) =>
            player.Ask("/CharacterService/MoveCharacterToRoom", ("characterId", member), ("roomId", room)).Message;
    }

    /// <summary>Guests would take along what they learn.</summary>
    [Fact]
    public void Guests_arent_trained()
    {
        server.As(player, ask =>
        {
            var crew = Crews.Find(ask, member);
            crew.OwnerShipId = 99999;
            ask.Save(crew);
            return 0;
        });
        Assert.NotEqual("", Begin(RepairDrill).Message);
    }

    [Fact]
    public void An_egg_isnt_trained_and_isnt_said_to_be_training()
    {
        server.As(player, ask =>
        {
            var egg = Crews.Find(ask, member);
            egg.AvailableDate = ask.Now.AddHours(1);
            ask.Save(egg);
            return 0;
        });
        Assert.Equal("Requirements not met.", Begin(RepairDrill).Message);
        server.Pass(TimeSpan.FromHours(2));
        Assert.Equal("", Begin(RepairDrill).Message);
        Assert.Equal(QVCharacter.Trains, Begin(RepairDrill).Message);
    }

    [Fact]
    public void Research_opens_harder_training()
    {
        Assert.NotEqual("", Begin(HeavyWeights).Message);
        server.As(player, static ask =>
        {
            ask.Save(new QVResearch { ResearchDesignId = SportsScience, ResearchState = ResearchState.Completed });
            return 0;
        });
        var (gas, minerals) = (Gas(), Minerals());
        Assert.Equal("", Begin(HeavyWeights).Message);
        Assert.Equal((gas - 200, minerals - 100), (Gas(), Minerals()));
        Ask("CancelTraining");
        Assert.Equal((gas - 100, minerals - 50), (Gas(), Minerals()));
    }

    private TestPlayer.Answer Begin(int design) => player.Ask("/TrainingService/AddTraining",
        ("trainingDesignId", design), ("characterId", member), ("trainingStartDate", TestServer.Noon));
    private TestPlayer.Answer Ask(string action) => player.Ask("/TrainingService/" + action, ("characterId", member));
    private int Gas() => server.As(player, static ask => ask.Balance(CurrencyType.Gas));
    private int Minerals() => server.As(player, static ask => ask.Balance(CurrencyType.Mineral));
    private int Fatigue() => server.As(player, ask => Crews.Find(ask, member).CurrentFatigue);
}
