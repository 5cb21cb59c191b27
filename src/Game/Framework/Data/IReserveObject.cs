namespace Quorvane.Game;

/// <summary>Something whose amount can be reserved before the server has answered.</summary>
public interface IReserveObject
{
    string ObjectId { get; }
    bool HasExisted { get; }
    void OnReserveObjectUpdate();
}
