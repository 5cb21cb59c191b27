using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One of the crew on the shelf, with the stat by which the shelf is sorted, or otherwise its experience.
/// </summary>
public sealed class AdventureCrewCell : Component
{
    public SceneObject place = null!;
    public Label valueText = null!;
    public SceneObject experience = null!;
    public Image experienceBar = null!;

    public void Show(CharacterAdventureEntity figure, SortType sort)
    {
        if (figure.Object.Parent != place) figure.Object.SetParent(place, keepPlace: false);
        figure.Object.LocalPosition = default;
        figure.LeaveBattle();
        var hasStat = sort >= SortType.HP;
        experience.Active = !hasStat;
        experienceBar.Fill = figure.Progress;
        valueText.Text = hasStat
            ? CrewOrder.Stat(figure.Character, sort).ToString("0.#", LocalizationStringExtension.NumberCulture)
            : "";
    }

    public void Clear()
    {
        experience.Active = false;
        valueText.Text = "";
    }
}
