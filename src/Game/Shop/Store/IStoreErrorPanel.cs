/*
 * Tells the player why the store could not be reached.
 */
namespace Quorvane.Game;

public interface IStoreErrorPanel
{
    void InitPanel(StoreFailure reason);
}
