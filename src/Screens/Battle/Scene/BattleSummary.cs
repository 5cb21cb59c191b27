/*
 * Builds a text of six lines that compares both sides, with the own side's number first. A report
 * holds what its ship suffered, so a side's damage, hits, misses and destroyed rooms are read from
 * the other side's report, while repairs and lost crew come from its own.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What both sides did in a battle, in a few numbers. Each side's report holds what was done to it.</summary>
internal static class BattleSummary
{
    public static string Of(ShipReport own, ShipReport enemy) => string.Join('\n',
        Line("Hull damage", enemy.hullDamage / 100, own.hullDamage / 100),
        Line("Hits", enemy.shotHits + enemy.missileHits, own.shotHits + own.missileHits),
        Line("Missed", enemy.shotDodges + enemy.missileDodges, own.shotDodges + own.missileDodges),
        Line("Rooms destroyed", Broken(enemy), Broken(own)),
        Line("Room repairs", Mended(own), Mended(enemy)),
        Line("Crew lost", Fallen(own), Fallen(enemy)));

    private static string Line(string name, double own, double enemy) =>
        string.Format(LocalizationStringExtension.NumberCulture, "{0}: <color=#29c7e8>{1:0.#}</color> : <color=#ff7a70>{2:0.#}</color>", name.Translate(), own, enemy);

    private static int Broken(ShipReport ship) => ship.roomReports?.Values.Count(static room => room.isDestroyed) ?? 0;
    /// <summary>
    /// Without room reports the whole quotient is null, division included, and becomes 0.
    /// </summary>
    private static double Mended(ShipReport ship) => ship.roomReports?.Values.Sum(static room => room.repairedHp) / 100 ?? 0;
    private static int Fallen(ShipReport ship) => ship.characterReports?.Values.Count(static member => member.isDead) ?? 0;
}
