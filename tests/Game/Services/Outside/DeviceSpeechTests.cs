using System.Diagnostics;

namespace Quorvane.Game.Tests;

public sealed class DeviceSpeechTests : IDisposable
{
    private readonly string heard = Path.GetTempFileName();

    public void Dispose() => File.Delete(heard);

    [Theory]
    [InlineData("\"Well\" 'done', $(touch x) `id` %PATH%; \\")]
    [InlineData("--help")]
    [InlineData("Größe: 3\nnoch eine Zeile")]
    public void The_speech_command_gets_the_text_unchanged(string text)
    {
        using var speech =
            new DeviceSpeech((_, _, _) => new ProcessStartInfo("tee", [heard]) { RedirectStandardOutput = true });
        speech.Speak(text, 1, 1);
        for (var end = DateTime.UtcNow.AddSeconds(20); File.ReadAllText(heard) != text; Thread.Sleep(1))
            Assert.True(DateTime.UtcNow < end, File.ReadAllText(heard));
    }

    [Fact]
    public void A_line_ends_when_it_is_stopped_and_a_system_without_a_voice_is_silent()
    {
        var command = new ProcessStartInfo("sleep", ["600"]);
        using var speech = new DeviceSpeech((_, _, _) => command);
        speech.Speak("", 1, 1);
        speech.Stop();
        command = new ProcessStartInfo("no-such-voice");
        speech.Speak("Hello", 1, 1);
        speech.Stop();
    }

    [Fact]
    public void A_program_in_the_folder_where_the_game_was_started_isnt_used_as_a_voice() =>
        Assert.True(Path.IsPathFullyQualified(DeviceSpeech.OfSystem("en-US", 1, 1).FileName));
}
