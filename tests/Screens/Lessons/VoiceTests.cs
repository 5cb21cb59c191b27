/*
 * Drives the tutorial guide and the tip window in a running HomeGame and checks which line is
 * being spoken. A spoken line shows in two places: a playing SoundSource, which IsHeard looks for,
 * and the Reader that stands in as the speech service and records what it is told. Each test shows
 * a line, runs frames until it is heard, then clicks the mute button, repeats the line or closes
 * the window and looks at both again.
 */
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>The guide's voice, from the server to the loudspeaker.</summary>
public sealed class VoiceTests
{
    private const string First = "Well done, captain!", Second = "Now to the shop.";

    [Fact]
    public void The_guide_speaks_one_line_at_a_time_and_not_while_she_is_muted()
    {
        // The clip length set below is long, so a line that falls silent in this test was stopped
        // and did not just run out.
        using var home = new HomeGame();
        ((SilentSound)SoundPlayer.Current.Device).Length = 600;
        var read = new Reader();
        OutsideServices.Speech = read;
        FeatureManager.enableTutorialGirlTTS = true;
        var guide = Templates.Current.Get("Tutorial/TutorialCanvas").Make<TutorialBlocker>();
        guide.RevealObject(First);
        home.Game.Until(static () => IsHeard(First));
        guide.RevealObject(Second);
        home.Game.Until(static () => IsHeard(Second));
        Assert.False(IsHeard(First));
        Assert.Equal(Second, read.Now);

        // A tap as soon as she appears was meant for something else.
        home.Game.Frames(60);
        home.Click(Hand.Middle(guide.tutorialMuteButton.Object));
        Assert.False(IsHeard(Second));
        // Proving silence takes waiting: 100 frames give a muted line time to start if it were
        // going to.
        guide.RevealObject(First);
        home.Game.Frames(100);
        Assert.Equal((false, null), (IsHeard(First), read.Now));

        home.Click(Hand.Middle(guide.tutorialMuteButton.Object));
        guide.RevealObject(Second);
        home.Game.Until(static () => IsHeard(Second));
        home.Game.Frames(100);
        // The same step again: its line is neither typed nor spoken a second time.
        var spoken = read.Lines;
        guide.RevealObject(Second);
        home.Game.Frames(2);
        Assert.Equal((Second, spoken, true), (guide.tutorialDialogText.Text, read.Lines, IsHeard(Second)));
        guide.Hide();
        Assert.Equal((false, null), (IsHeard(Second), read.Now));
        // Hiding makes the guide forget her last line, so the same text, ignored a moment ago, is
        // spoken again.
        guide.RevealObject(Second);
        home.Game.Until(static () => IsHeard(Second));
    }

    [Fact]
    public void A_tip_is_spoken_until_it_is_muted_and_cuts_nobody_off_when_it_closes()
    {
        using var home = new HomeGame();
        ((SilentSound)SoundPlayer.Current.Device).Length = 600;
        GuideTip.Show("Aim at the engine first.");
        var tip = World.Current.Find<GuideTip>()!;
        home.Game.Until(() => IsHeard(tip.text.Text));
        home.Game.Frames(60);
        home.Click(Hand.Middle(tip.muteIcon.Object));
        Assert.Equal((true, false), (GuideTip.IsShown, IsHeard(tip.text.Text)));

        // Sound is turned back on first, because the guide's line must be audible to show that
        // closing the tip leaves it playing.
        home.Click(Hand.Middle(tip.muteIcon.Object));
        Templates.Current.Get("Tutorial/TutorialCanvas").Make<TutorialBlocker>().RevealObject(First);
        home.Game.Until(static () => IsHeard(First));
        GuideTip.Dismiss();
        home.Game.Frames(100);
        Assert.Equal((false, true), (GuideTip.IsShown, IsHeard(First)));
    }

    /// <summary>
    /// Clips are recognised by the MD5 of their line, which is part of the clip's name. IsPlaying
    /// is tested first, so Clip is read on playing sources only.
    /// </summary>
    private static bool IsHeard(string line) => World.Current.FindAll<SoundSource>()
        .Any(source => source.IsPlaying && source.Clip!.Name.Contains(line.Md5Sum(), StringComparison.Ordinal));

    private sealed class Reader : ISpeech
    {
        public string? Now { get; private set; }
        /// <summary>
        /// Counts calls to Speak and is not lowered by Stop, so an unchanged number proves that
        /// nothing was spoken again.
        /// </summary>
        public int Lines { get; private set; }

        public void Start(string country) { }
        public void Speak(string text, float rate, float pitch) => (Now, Lines) = (text, Lines + 1);
        public void Stop() => Now = null;
    }
}
