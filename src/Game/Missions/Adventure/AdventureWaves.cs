/*
 * Parses the text of an adventure and creates all its enemies in the constructor, so the random
 * choices are made before the fight. The battle then takes the waves one by one with Next, and the
 * boss comes last.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// The enemies of an adventure, from a text such as "101:5|102:7|150:12,4":
/// three of the first two for three waves, then the last as boss.
/// </summary>
public sealed class AdventureWaves
{
    private const int Size = 3;

    private readonly Queue<List<QVBattleCharacter>> waves = new();

    /// <summary>The enemies' ship. No player's ship has its id.</summary>
    private readonly QVShip enemyShip = new() { ShipDesignId = 1 };
    private int made;

    public AdventureWaves(string text, Random random)
    {
        var (entries, count) = (text, 1);
        var comma = text.LastIndexOf(',');
        // Without a valid number after the last comma the count stays 1, which leaves only the
        // boss wave, and the text isn't cut.
        if (comma >= 0 && int.TryParse(text.AsSpan(comma + 1), NumberStyles.None, CultureInfo.InvariantCulture,
                out var number))
        {
            entries = text[..comma];
            count = number;
        }
        // Unknown designs are dropped, so the last known one becomes the boss. An entry without a
        // colon uses its one number as both id and level.
        var enemies = entries.Split('|').Select(static entry => entry.Split(':')).Select(static fields =>
            (Design: Designs.Find<CharacterDesign>(Number(fields[0])), Level: Number(fields[^1])))
            .Where(static enemy => enemy.Design != null).ToList();
        if (enemies.Count == 0) throw new FormatException($"No enemy in the waves \"{text}\".");
        // The upper bound of Next is exclusive, which keeps the boss out of the ordinary waves:
        // with three enemies it yields 0 or 1.
        for (var wave = 1; wave < count && enemies.Count > 1; wave++)
            waves.Enqueue([.. Enumerable.Range(0, Size).Select(_ => enemies[random.Next(enemies.Count - 1)])
                .Select(enemy => CreateEnemyCharacter(enemy.Design!, enemy.Level))]);
        bossWave = [CreateEnemyCharacter(enemies[^1].Design!, enemies[^1].Level)];
        waves.Enqueue(bossWave);
    }

    public List<QVBattleCharacter> bossWave { get; }
    /// <summary>
    /// Waves not yet taken. It is 0 while the boss fights, and BattleEnded then counts the wave's
    /// defeat as a win.
    /// </summary>
    public int Count => waves.Count;
    public IEnumerable<CharacterDesign> AllDesigns =>
        waves.SelectMany(static wave => wave).Select(static enemy => enemy.CharacterDesign!).Distinct();

    public List<QVBattleCharacter> Next() => waves.Dequeue();

    private QVBattleCharacter CreateEnemyCharacter(CharacterDesign design, int level)
    {
        // Ids run -1, -2, -3 and so on, so they differ within one adventure.
        made++;
        var enemy = new QVBattleCharacter
        {
            CharacterId = -made, CharacterDesignId = design.CharacterDesignId,
            CharacterName = design.CharacterDesignName,
            Level = Math.Clamp(level, 1, CharacterManager.MAX_CHARACTER_LEVEL),
        };
        enemy.SetShip(enemyShip);
        return enemy;
    }

    /// <summary>
    /// Signs, spaces and overflow also give 0, which CreateEnemyCharacter raises to level 1.
    /// </summary>
    private static int Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
