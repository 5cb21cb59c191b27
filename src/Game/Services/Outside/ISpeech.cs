namespace Quorvane.Game;

/// <summary>Reads texts aloud. A computer without such a service stays silent.</summary>
public interface ISpeech
{
    /// <param name="country">Such as "de-DE".</param>
    void Start(string country);
    void Speak(string text, float rate, float pitch);
    void Stop();
}
