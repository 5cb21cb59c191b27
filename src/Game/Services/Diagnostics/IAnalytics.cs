namespace Quorvane.Game;

/// <summary>Counts what players do. The game runs without one.</summary>
public interface IAnalytics
{
    void Event(string name, IReadOnlyDictionary<string, object> parameters);
    void User(string name, string value);
}
