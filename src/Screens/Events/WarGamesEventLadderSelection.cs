/*
 * Fills one ladder row with texts prepared by the caller and leaves the highlighting to RankStyle.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A place on a war game's ladder.</summary>
public sealed class WarGamesEventLadderSelection : Component
{
    public Label rankText = null!;
    public Label nameText = null!;
    public Label scoreText = null!;
    public Image dividers = null!;

    public void SetData(string rank, string name, string score, bool highlighted)
    {
        rankText.Text = rank;
        // Only the name passes through Markup.Plain; rank and score are shown as given.
        nameText.Text = Markup.Plain(name);
        scoreText.Text = score;
        RankStyle.Show(Get<Image>()!, dividers, highlighted);
    }
}
