namespace Quorvane.Game;

/// <summary>Collects crashes. The game runs without one.</summary>
public interface ICrashReporter
{
    void Line(string text);
    void Failure(Exception exception);
    void Key(string name, string value);
}
