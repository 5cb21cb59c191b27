/*
 * Ignores each request, so callers can speak without checking for a voice.
 */
namespace Quorvane.Game;

internal sealed class NoSpeech : ISpeech
{
    public void Start(string country) { }
    public void Speak(string text, float rate, float pitch) { }
    public void Stop() { }
}
