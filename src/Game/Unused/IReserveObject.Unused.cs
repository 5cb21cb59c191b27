namespace Quorvane.Game;

/// <summary>Something whose amount can be reserved before the server has answered.</summary>
public interface IReserveObject
{
    string ObjectId { get; }

    /// <summary>
    /// Whether a further reservation by the same action changes the first one. Off, each counts by itself.
    /// </summary>
    bool HasExisted { get; }
    void OnReserveObjectUpdate();
}
