namespace Quorvane.Game;

/// <summary>A hosted service of keys and values. Without one the game server's settings take its place.</summary>
public interface IRemoteConfig
{
    /// <summary>Null for a key that isn't set.</summary>
    string? Get(string key);
}
