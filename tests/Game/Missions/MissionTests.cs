namespace Quorvane.Game.Tests;

public sealed class MissionTests : DesignFixture
{
    private static MissionManager Missions => MissionManager.Instance;

    [Theory]
    [InlineData("", false, true)]
    [InlineData("MinShipLevel='6'", false, false)]
    [InlineData("MinShipLevel='6'", true, true)]
    [InlineData("", true, false)]
    [InlineData("MinShipLevel='6' MaxShipLevel='4'", true, false)]
    [InlineData("MissionDesignType='Surprise'", false, false)]
    [InlineData("Condition='shiplevel&gt;8'", false, true)]
    [InlineData("Condition='shiplevel&gt;8' Flags='1'", false, false)]
    [InlineData("RequiredMissionDesignId='4'", false, true)]
    [InlineData("RequiredMissionDesignId='5'", false, false)]
    [InlineData("MissionDesignId='4'", false, true)]
    [InlineData("MissionDesignId='4' IsSinglePlay='true'", false, false)]
    [InlineData("MissionDesignId='7' IsSinglePlay='true'", false, false)] // one of its steps is completed
    [InlineData("AvailableFrom='2026-03-02T12:00:00'", false, false)]
    [InlineData("AvailableTo='2026-03-02T12:00:00'", false, false)]
    public void Who_may_play_a_mission(string attributes, bool revert, bool isValid)
    {
        Game.Clock.SetDate(Monday.AddHours(12));
        Player.Level = 5;
        Player.User.CompletedMissionDesignIds = [4];
        Missions.ParseCompletedMissionEvent(new QVMissionEvent { MissionEventId = 71, MissionDesignId = 7 });
        string[] usual =
        [
            "MissionDesignId='9'", "MaxShipLevel='12'", "AvailableFrom='2026-01-01T00:00:00'",
            "AvailableTo='2036-01-01T00:00:00'"
        ];
        var rest = usual.Where(value => !attributes.Contains(value[..value.IndexOf('=', StringComparison.Ordinal)],
            StringComparison.Ordinal));
        var mission = QVObject.Deserialize<MissionDesign>($"<MissionDesign {attributes} {string.Join(' ', rest)}/>");
        Assert.Equal(isValid, Missions.GetValidMissionsFromList([mission], revert).Count == 1);
    }

    [Fact]
    public void The_first_mission_is_offered_at_every_star_with_missions_until_it_is_done()
    {
        Game.Clock.SetDate(Monday);
        Player.Level = 5;
        foreach (var (id, star, isSingle) in new[] { (1, 1, true), (2, 3, false), (3, 3, true) })
            DesignTables.MissionDesigns.Update(new MissionDesign
            {
                MissionDesignId = id, StarSystemId = star, IsSinglePlay = isSingle, MaxShipLevel = 12,
                AvailableFrom = Monday.AddDays(-1), AvailableTo = Monday.AddDays(1)
            });
        Assert.Equal([3, 1, 2], At(3));
        Assert.Empty(At(2));
        Player.User.CompletedMissionDesignIds = [1];
        Assert.Equal([3, 2], At(3));
        Assert.Empty(At(1));

        List<int> At(int star)
        {
            List<MissionDesign> found = [];
            Missions.GetValidMissionsForSystem(star, new(Missions.Object, (list, _, _, _) => found = list!), false);
            return found.ConvertAll(static mission => mission.MissionDesignId);
        }
    }

    [Fact]
    public void Completing_a_step_completes_the_steps_before_it_and_the_mission()
    {
        Designs.Current.Add(static id => new MissionDesign { MissionDesignId = id, IsSinglePlay = id == 5 });
        QVMissionEvent[] steps =
        [
            new() { MissionEventId = 1, MissionDesignId = 5, ParentMissionEventId = 0, IsSinglePlay = true },
            new() { MissionEventId = 2, MissionDesignId = 5, ParentMissionEventId = 1 },
            new() { MissionEventId = 3, MissionDesignId = 5, ParentMissionEventId = 2, IsSinglePlay = true },
            new() { MissionEventId = 4, MissionDesignId = 5, ParentMissionEventId = 3, IsSinglePlay = true },
        ];
        QVMissionEvent? Find(int id) => Array.Find(steps, step => step.MissionEventId == id);

        Assert.Empty(Player.User.MarkAllRelatedMissionEventsAsCompleted(steps[1], Find));
        Assert.Empty(Player.User.CompletedMissionDesignIds);
        // The walk ends where a step can be played again.
        Assert.Equal([4, 3], Player.User.MarkAllRelatedMissionEventsAsCompleted(steps[3], Find)
            .ConvertAll(static step => step.MissionEventId));
        Player.User.MarkAllRelatedMissionEventsAsCompleted(steps[3], Find);
        Assert.Equal([4, 3], Player.User.CompletedMissionEventIds);
        Assert.Equal([5], Player.User.CompletedMissionDesignIds);
        steps[0].ParentMissionEventId = 1;
        Assert.Single(Player.User.MarkAllRelatedMissionEventsAsCompleted(steps[0], Find));
    }

    [Fact]
    public void A_step_keeps_its_empty_lines_and_costs_what_its_button_shows()
    {
        var step = QVObject.Deserialize<QVMissionEvent>(
            "<MissionEvent MissionEventType='story' StartDescription='a||b' CostString='mineral:10|gas:5'/>");
        Assert.Equal(["a", "", "b"], step.StartDescriptionTexts);
        Assert.Equal((MissionEventType.Battle, 0), (step.MissionEventType, step.EndDescriptionTexts.Count));
        Assert.Equal((CurrencyType.Gas, 5), (step.Price!.resourceType, step.Price.quantity));
    }

    [Theory]
    [InlineData("[12]Hello [USERNAME]", "12", "Hello a]b")]
    [InlineData("Just [words", "Just words")]
    public void A_line_names_its_speaker(string line, params string[] pieces) =>
        Assert.Equal(pieces,
            MissionManager.SeparateSpecialCaseFromStoryText(MissionManager.ParseUsernameInStoryTexts(line, "a]b")));
}
