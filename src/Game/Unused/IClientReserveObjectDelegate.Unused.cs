/*
 * Receives a callback with a reserve object, which may be null, so implementers must handle that.
 */
namespace Quorvane.Game;

public interface IClientReserveObjectDelegate
{
    void OnClientReserveObjectsUpdate(IReserveObject? reserveObject);
}
