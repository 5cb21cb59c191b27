namespace Quorvane.Server;

/// <summary>
/// Marks a method that is called after every judged battle, except in <see cref="Visits"/>: <c>static void
/// Pay(Ask ask, QVBattle battle, Verdict verdict)</c>. It checks for itself whether the battle concerns it, and pays
/// what that brings. The call is the attacker's; in a live battle, it comes from the side whose game reports first.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class AfterBattleAttribute : Attribute;
