using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The season's story.</summary>
public sealed class BPProloguePanel : Component
{
    public Label headerTitleText = null!;
    public Label headerSubTitleText = null!;
    public Label storyText = null!;

    protected override void OnEnabled() => UpdateUI();

    public void UpdateUI()
    {
        if (SeasonManager.CurrentActiveSeasonDesign is not { } season) return;
        (headerTitleText.Text, headerSubTitleText.Text) = (season.SeasonName, season.SubTitle);
        storyText.Text = season.PrologueDescription.Replace("%0a", "\n", StringComparison.OrdinalIgnoreCase);
    }
}
