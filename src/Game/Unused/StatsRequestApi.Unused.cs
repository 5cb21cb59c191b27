/*
 * Gives BaseRequestApi a separate type without adding members to it.
 */
namespace Quorvane.Game;

public class StatsRequestApi : BaseRequestApi;
