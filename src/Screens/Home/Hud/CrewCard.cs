using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The frame around a crew member in the inventory: level, progress or the sorted stat, and rarity.</summary>
public sealed class CrewCard : Component
{
    private const float Twice = 2;

    public SceneObject place = null!;
    public Label levelText = null!;
    public Label statText = null!;
    public Image progress = null!;
    public Image rarity = null!;
    public SceneObject newDot = null!;

    [NotCopied] public CharacterUIEntity? Crew { get; private set; }

    public void Show(CharacterUIEntity figure)
    {
        Crew = figure;
        figure.Object.LocalScale = new(Twice, Twice, 1);
        if (figure.barContainer.IsAlive()) figure.barContainer.Active = false;
        Refresh();
    }

    public void Refresh()
    {
        if (Crew.OrNone() is not { Character: { } crew } figure) return;
        levelText.Text = crew.Level.ToString(CultureInfo.InvariantCulture);
        rarity.Color = (crew.CharacterDesign?.Rarity ?? default).RarityColor();
        newDot.Active = crew.IsNewThisSession;
        var stat = figure.sortType >= SortType.HP;
        (statText.Object.Active, progress.Object.Parent!.Active) = (stat, !stat);
        if (stat) statText.Text = InventoryBar.StatOf(crew, figure.sortType).ToString("0.#", CultureInfo.InvariantCulture);
        progress.Fill = crew.MaxXP > 0 ? (float)crew.Xp / crew.MaxXP : 1;
    }
}
