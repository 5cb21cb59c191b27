using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the crew on the shelf, with the value by which the shelf is sorted.</summary>
public sealed class AdventureCrewCell : Component
{
    public SceneObject place = null!;
    public Label valueText = null!;

    public void Show(CharacterAdventureEntity figure, SortType sort)
    {
        if (figure.Object.Parent != place) figure.Object.SetParent(place, keepPlace: false);
        figure.Object.LocalPosition = default;
        figure.LeaveBattle();
        valueText.Text = sort < SortType.HP ? $"{"Lv".Translate()} {figure.Character.Level}" : CrewOrder.Stat(figure.Character, sort).ToString("0.#", LocalizationStringExtension.NumberCulture);
    }
}
