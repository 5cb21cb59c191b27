namespace Quorvane.Server;

/// <summary>
/// Marks a method that hears of every battle of a game that has been judged, but not of <see cref="Visits"/>:
/// <c>static void Pay(Ask ask, QVBattle battle, Verdict verdict)</c>.
/// It looks by itself whether the battle is its own, and pays what that brings. The call is the attacker's, but in a
/// live battle that of the side whose game reports first.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class AfterBattleAttribute : Attribute;
