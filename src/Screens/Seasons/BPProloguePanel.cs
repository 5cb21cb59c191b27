/*
 * Fills the panel from the active season each time it is enabled; without an active season it
 * returns early and leaves texts and pictures as they were.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The season's story.</summary>
public sealed class BPProloguePanel : Component
{
    public Image headerBackground = null!;
    public Image headerForegroundImage = null!;
    public Label headerTitleText = null!;
    public Label headerSubTitleText = null!;
    public Label storyText = null!;

    /// <summary>The room above the title.</summary>
    public SceneObject banner = null!;

    protected override void OnEnabled() => UpdateUI();

    public void UpdateUI()
    {
        if (SeasonManager.CurrentActiveSeasonDesign is not { } season) return;
        headerTitleText.Text = season.SeasonName;
        headerSubTitleText.Text = season.SubTitle;
        headerBackground.ShowIfAny(season.BannerBackgroundSprite);
        headerForegroundImage.ShowIfAny(season.BannerSprite);
        banner.Active = season.BannerBackgroundSprite != null || season.BannerSprite != null;
        // The season's text marks a line break as %0a or %0A, so "One%0ATwo" is shown on two
        // lines. Other percent codes are left as they are.
        storyText.Text = season.PrologueDescription.Replace("%0a", "\n", StringComparison.OrdinalIgnoreCase);
    }
}
