namespace Quorvane.Game;

/// <summary>A film that comes from an address and is shown in a picture.</summary>
public interface IVideo
{
    /// <summary>The film is there and runs.</summary>
    bool IsPlaying { get; }

    /// <summary>In seconds, like the length.</summary>
    double Position { get; }

    double Length { get; }

    /// <summary>Fetches as much as it needs to begin.</summary>
    /// <param name="failed">Called when the film can't be played, now or later.</param>
    void Prepare(string url, Action failed);

    void Play();
    void Stop();
}
