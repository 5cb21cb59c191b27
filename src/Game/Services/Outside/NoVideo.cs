namespace Quorvane.Game;

/// <summary>Nothing on a computer plays films inside the game.</summary>
internal sealed class NoVideo : IVideo
{
    public bool IsPlaying => false;
    public double Position => 0;
    public double Length => 0;

    public void Prepare(string url, Action failed) => failed();
    public void Play() { }
    public void Stop() { }
}
