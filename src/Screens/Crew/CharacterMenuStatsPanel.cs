using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a crew member can do now, in few words: who dresses somebody sees what it changes.</summary>
public sealed class CharacterMenuStatsPanel : Component
{
    private readonly List<Label> values = [];
    private QVCharacter? qvCharacter;

    public Template row = null!;

    public void AssignCharacter(QVCharacter character)
    {
        qvCharacter = character;
        Object.DestroyChildren();
        values.Clear();
        foreach (var (icon, title, _) in CrewStats.Now(character))
        {
            var made = row.Make(Object);
            made.Find("icon").SetImageSprite(SpriteManager.GetSpriteByKey(icon));
            made.Find("title")!.Get<Label>()!.Text = title;
            values.Add(made.Find("value")!.Get<Label>()!);
        }
        UpdateStats();
    }

    public void UpdateStats()
    {
        if (qvCharacter == null) return;
        foreach (var (label, (_, _, value)) in values.Zip(CrewStats.Now(qvCharacter))) label.Text = value;
    }
}
