/*
 * Lists the stages of a synchronisation test, up to passed or failed.
 */
namespace Quorvane.Game;

public enum SyncStatus
{
    None, Untested, Testing, Passed, Failed,
}
