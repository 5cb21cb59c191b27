/*
 * Shows one line of the battle report: a title and both sides' numbers.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class BattleReportRow : Component
{
    public Label title = null!;
    public Label own = null!;
    public Label enemy = null!;

    public void Show(string name, double mine, double theirs)
    {
        title.Text = name;
        own.Text = Number(mine);
        enemy.Text = Number(theirs);
    }

    /// <summary>
    /// At most one decimal, and none for whole numbers: 12 stays 12.
    /// </summary>
    private static string Number(double value) => value.ToString("#,0.#", LocalizationStringExtension.NumberCulture);
}
