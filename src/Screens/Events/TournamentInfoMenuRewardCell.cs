using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A division: which ranks belong to it, and what its places win. The player's own place is red in the finals.
/// </summary>
public sealed class TournamentInfoMenuRewardCell : Component
{
    public Image badge = null!;
    public Label cellTitleText = null!;
    public Label cellCountText = null!;
    public SceneObject rewardSetContainer = null!;

    private DivisionDesign division = new();

    private bool IsOfCaptains => division.DivisionType == DivisionType.Individual;

    public void Show(DivisionDesign shown)
    {
        division = shown;
        Get<Image>().SetImageSprite(Designs.Find<SpriteDesign>(division.BackgroundSpriteId), nativeSize: false,
            ImageKind.Sliced);
        badge.SetImageSprite(Designs.Find<SpriteDesign>(division.LogoSpriteId));
        cellTitleText.Text = division.DivisionName;
        cellCountText.Text = string.Create(CultureInfo.InvariantCulture, $"{division.MinRank} ~ {division.MaxRank}");
        var own = TournamentManager.IsLastTournamentPhase ? division.BandOf(OwnRank) : null;
        foreach (var band in division.Bands)
        {
            var places = band.First == band.Last ? $"{band.First}:" : $"{band.First}-{band.Last}:";
            Templates.Current.Get("Cells/DivisionBand").Make<TournamentRewardSet>(rewardSetContainer)
                .BuildRewardUI(band.Rewards, places, band == own ? Markup.Red : Color.White);
        }
    }

    /// <summary>The player's place, counted within the division. Outside it no band has this place.</summary>
    private int OwnRank => (IsOfCaptains
        ? UserManager.Instance.user.UserRanking
        : AllianceManager.Instance.PlayerQvAlliance?.AllianceRanking ?? 0) - division.MinRank + 1;

    /// <summary>Leads to the leaderboard where the division begins.</summary>
    private void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        LadderMenuPanel.Open(IsOfCaptains ? LadderMenuTab.TopCaptains : LadderMenuTab.TopAlliances,
            division.MinRank - 1);
    }
}
