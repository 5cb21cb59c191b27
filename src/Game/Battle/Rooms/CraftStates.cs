/*
 * Lists the states of a squadron, which help decide whom its craft target.
 */
namespace Quorvane.Game;

public enum CraftStates { None = 0, Fly, Attack, Return, Spawn }
