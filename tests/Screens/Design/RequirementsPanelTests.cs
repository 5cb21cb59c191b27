using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;
using Quorvane.Screens;

namespace Quorvane.Tests;

public sealed class RequirementsPanelTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly RequirementsPanel panel;

    public RequirementsPanelTests()
    {
        Label.Translator = static key => key;
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        panel = Templates.Current.Get("Widgets/RequirementsPanel").Make<RequirementsPanel>(canvas);
        Designs.Current.Add(static _ => new RoomDesign { RoomName = "Laser" });
        Designs.Current.Add(static id => id == 99 ? null : new ItemDesign { ItemDesignName = "Plate" });
        Designs.Current.Add(static _ => new StarSystemDesign { StarSystemTitle = "Vega" });
        Designs.Current.Add(static _ => new MissionDesign { MissionTitle = "Rescue" });
        foreach (var word in (string[])
        [
            "shiplevel", "trophy", "vorazir", "room:", "allrooms:", "item:", "allitems:", "charactersoflevel:",
            "allcharactersofrarity:",
            "gascapacity", "mission:", "system:", "marker:", "isvip", "originalraceid",
            "alliancequalifydivisiondesignid", "secondssincelastpurchase", "usertype"
        ])
            RequirementValues.Current.Add(word, static (_, _, id) => id == 5 ? 5 : 0);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("room:5>4", "Laser 5+ On Ship")]
    [InlineData("room:5==0", "Do not have Laser On Ship")]
    [InlineData("allrooms:5<4", "3- Laser")]
    [InlineData("item:5==4", "4x Plate")]
    [InlineData("item:99x4", "Unknown Requirements")]
    [InlineData("allitems:5<=4", "4- items related to Plate")]
    [InlineData("vorazir>=4", " 4+")]
    [InlineData("charactersoflevel:40x2", "2+ Lv.40 Crews On Ship")]
    [InlineData("charactersoflevel:40==0", "Do not have Lv.40 Crews On Ship")]
    [InlineData("allcharactersofrarity:4x2", "2+ Hero Crews")]
    [InlineData("gascapacity>=900", "900+ Gas Capacity")]
    [InlineData("shiplevel==3", "Ship Level 3")]
    [InlineData("shiplevel>=3", "Ship Level 3+")]
    [InlineData("mission:5", "\"Rescue\" Mission Completion")]
    [InlineData("system:5>=30", "30+% Vega Exploration")]
    [InlineData("marker:6>=1", "1+ Unknown Markers")]
    [InlineData("isvip", "Membership Subscription")]
    [InlineData("originalraceid==1", "Pirate Faction")]
    [InlineData("alliancequalifydivisiondesignid==1", "Unknown Qualifications")]
    [InlineData("secondssincelastpurchase<=60", "Last Bank Purchase Time ≤ 1minutesSymbol")]
    [InlineData("usertype==4", "Backer User")]
    [InlineData("(item:5+trophy)>=9", "Combined Plate and Trophies >= 9")]
    [InlineData("event:5", "Unknown Requirements")]
    public void Each_condition_is_shown_in_words(string requirement, string text)
    {
        panel.InitializeRequirementsDisplay(QVRequirementSet.ParseRequirementSets(requirement));
        Assert.Equal(text, panel.Object.GetBelow<RequirementsConditionElement>()!.text.Text);
    }

    [Fact]
    public void A_row_has_its_members_with_a_word_between_them()
    {
        panel.InitializeRequirementsDisplay(
            QVRequirementSet.ParseRequirementSets("shiplevel>=3 && (room:1x2 || trophy>=9 || room:5x2)"));
        panel.InitializeRequirementsDisplay(
            QVRequirementSet.ParseRequirementSets("(room:1x2 || trophy>=9 || (room:5x2 && item:5x2)) && shiplevel>=3"));
        var rows = panel.requirementsContainer.Children.ToArray().Select(static row => row.Get<RequirementsListItem>()!)
            .ToArray();
        Assert.Equal([5, 1], rows.Select(static row => row.conditionsPanel.Children.Count));
        Assert.Equal(["Or", "Or"], rows[0].conditionsPanel.Children.ToArray()
            .Select(static child => child.Get<Label>()?.Text).OfType<string>());
        Assert.Equal([Color.Of(26, 61, 123), Color.Of(57, 69, 92)],
            rows.Select(static row => row.Object.Get<Image>()!.Color));

        panel.InitializeRequirementsDisplay([]);
        Assert.Equal(0, panel.requirementsContainer.Children.Count);
    }
}
