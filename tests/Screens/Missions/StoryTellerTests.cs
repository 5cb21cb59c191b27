/*
 * Checks how a story teller splits lines into speaker and text, how taps move it on and when it
 * calls back. Tell starts the lines; ContinueMissionStory completes a line that is still being
 * typed or goes on to the next. Shown puts the result into one string, with a dash for a hidden
 * name tag, and heard collects the callbacks in their order.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class StoryTellerTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the game is there before the teller is made
    /// from its template.
    /// </summary>
    private readonly TestGame game = new();
    private readonly StoryTeller teller =
        Templates.Current.Get("Widgets/StorySpeech").Make<StoryTeller>(StageScene.Make().Object);
    private readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    private string Shown => $"{(teller.speakerTag!.Active ? teller.speaker!.Text : "-")}/{teller.text.Text}";

    [Fact]
    public void A_speaker_who_goes_on_is_named_only_once()
    {
        teller.Tell(["Moth: One.", "Moth: Two: three.", "Silence.", "Moth: Four."], () => heard.Add("told"),
            () => heard.Add("left"));
        var lines = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            Assert.True(teller.IsTyping);
            teller.ContinueMissionStory(); // Shows the rest of the line.
            game.Frame(0.5);
            lines.Add(Shown);
            // Stops before leaving the last line, so that only the first callback has been heard:
            // it comes once the last line is shown in full.
            if (i == 3) break;
            teller.ContinueMissionStory();
            game.Frame(0.5);
        }
        // Only the first colon divides, so "Two: three." stays whole. Moth is named again at the
        // end because a line without a speaker came between.
        Assert.Equal(["Moth/One.", "-/Two: three.", "-/Silence.", "Moth/Four."], lines);
        Assert.Equal(["told"], heard);
        teller.ContinueMissionStory();
        // One call too many must not report the leaving twice.
        teller.ContinueMissionStory();
        Assert.Equal(["told", "left"], heard);
    }

    /// <summary>
    /// The colon may be a full-width one or have a no-break space before it, and neither may end up
    /// in the name or the text.
    /// </summary>
    [Theory]
    [InlineData("モス：では、延滞ですね。", "モス/では、延滞ですね。")]
    [InlineData("Moth\u00a0: en retard, donc.", "Moth/en retard, donc.")]
    public void Speakers_are_named_in_every_language(string line, string shown)
    {
        teller.Tell([line]);
        teller.ContinueMissionStory();
        game.Frame(0.5);
        Assert.Equal(shown, Shown);
    }

    [Fact]
    public void Two_quick_taps_lead_to_the_last_line()
    {
        teller.Tell(["One.", "Two.", "Three."], () => heard.Add("told"));
        teller.ContinueMissionStory();
        game.Frame(0.1);
        Assert.Empty(heard);
        // Only 0.1 seconds after the first tap, the second one passes over "Two." and completes
        // the last line at once, calling back without another frame.
        teller.ContinueMissionStory();
        Assert.Equal("-/Three.", Shown);
        Assert.Equal(["told"], heard);
    }

    [Fact]
    public void A_story_can_go_on_by_itself()
    {
        teller.goesOnAfter = 3;
        teller.Tell(["One.", "Two."], () => heard.Add("told"));
        // Sixty frames of 0.05 make 3 seconds, too few for the wait and the typing of both lines.
        // Twenty more make 4, and the end is reached without a tap.
        game.Frames(60, 0.05);
        Assert.Empty(heard);
        game.Frames(20, 0.05);
        Assert.Equal(["told"], heard);
    }
}
