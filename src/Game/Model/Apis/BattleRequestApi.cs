/*
 * Common base of the battle report records, without data of its own.
 */
namespace Quorvane.Game;

public class BattleRequestApi : BaseApi;
