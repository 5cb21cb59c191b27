using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How many stars are left in the pool that doubles a battle's stars, if the tournament has one.</summary>
public sealed class BonusStars : Component
{
    public SceneObject content = null!;
    public Label bonusStarsText = null!;

    /// <summary>Shows only the numbers: the star beside them says what they count.</summary>
    public bool isShort;

    private static int Left => UserManager.Instance.user.TournamentBonusScore;

    protected override void OnEnabled()
    {
        Show();
        UserManager.Instance.Refreshed.Add(this, Show);
    }

    protected override void OnDisabled()
    {
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    private void Show()
    {
        content.Active = TournamentManager.HasBonusPool && TournamentManager.IsLastTournamentPhase
            && AllianceManager.Instance.PlayerIsInDivision;
        // Hidden stars must leave no gap in their row.
        Object.GetOrAdd<LayoutElement>().Ignore = !content.Active;
        bonusStarsText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{Left}/{SettingsManager.Instance.settings.TournamentBonusScore}{(isShort ? "" : " " + "Bonus".Translate())}");
    }

    private void BonusStarsInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert("Bonus Stars".Translate(),
            "You have {0} bonus stars in your pool remaining. You gain up to double the amount of stars from a match, which is then subtracted from this pool.".Filled(Left));
    }
}
