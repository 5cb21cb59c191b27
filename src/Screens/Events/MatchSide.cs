using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the two players whose games load for a live match.</summary>
public sealed class MatchSide : Component
{
    private const double Slide = 0.5;

    public Face face = null!;
    public Image rim = null!;
    public Label who = null!;
    public Bar bar = null!;
    public Label part = null!;

    public void Show(QVUser? user)
    {
        if (user != null) face.Show(user);
        who.Text = Markup.Plain(user?.ShownName ?? "");
        bar.Value = 0;
        part.Text = "";
    }

    /// <summary>Shows how much of the battle a player's game has loaded.</summary>
    public void ShowLoaded(int percentage)
    {
        Tweens.Current.Animate(this, "part", () => bar.Value, value => bar.Value = value, percentage / 100f, Slide)
            .With(Ease.Linear);
        part.Text =
            percentage < 100 ? string.Create(CultureInfo.InvariantCulture, $"{percentage}%") : "Ready".Translate();
    }
}
