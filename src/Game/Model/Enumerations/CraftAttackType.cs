/*
 * Names craft roles; Default is 0, and None is separately 2.
 */
namespace Quorvane.Game;

public enum CraftAttackType
{
    Default, Kamikaze, None, Repair, Cloak, Recall, Beacon, Fighter, Bomber, Shield, Blocker, Spawner, Buffer,
}
