/*
 * Lists a crew member's short stats, one line each. AssignCharacter builds the lines and their
 * icons, and UpdateStats later only writes new values into them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member's numbers beside the gear, which show what each piece changes.</summary>
public sealed class CharacterMenuStatsPanel : Component
{
    private readonly List<AttributeMenuItem> lines = [];
    private QVCharacter? qvCharacter;

    public Template row = null!;

    public void AssignCharacter(QVCharacter character)
    {
        qvCharacter = character;
        Object.DestroyChildren();
        lines.Clear();
        foreach (var (icon, _) in Stats)
        {
            lines.Add(row.Make<AttributeMenuItem>(Object));
            lines[^1].extraIcon.SetImageSprite(SpriteManager.GetSpriteByKey(icon));
        }
        UpdateStats();
    }

    public void UpdateStats()
    {
        // Lines and stats are paired by position, so the stats must keep the order they had when
        // the lines were made. Before a character is assigned both are empty and nothing happens.
        foreach (var (line, (_, stat)) in lines.Zip(Stats)) line.Show(stat);
    }

    private IEnumerable<(string Icon, Stat Stat)> Stats =>
        qvCharacter == null ? [] : CrewStats.Of(qvCharacter, showsNextLevel: false, isShort: true);
}
