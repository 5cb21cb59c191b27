namespace Quorvane.Game;

/// <summary>For tests and measurements: a film is over before it begins.</summary>
internal sealed class NoVideo : IVideo
{
    public bool IsPlaying => false;
    public double Position => 0;
    public double Length => 0;

    public void Prepare(string url, Action failed) => failed();
    public void Play() { }
    public void Stop() { }
}
