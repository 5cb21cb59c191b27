/*
 * Numbers two user flags: None is 0 and AllowForceBTest 1.
 */
namespace Quorvane.Game;

public enum UserFlags
{
    None, AllowForceBTest,
}
