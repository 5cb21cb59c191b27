using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where the player stands among all players: league and trophies, above the rank.</summary>
public sealed class PlayerStanding : Component
{
    public Label leagueText = null!;
    public Label trophyText = null!;

    private Color usual;

    protected override void OnCreated()
    {
        usual = leagueText.Color;
        UserManager.Instance.Refreshed.Add(this, Show);
    }

    protected override void OnEnabled() => Show();

    private void Show()
    {
        var self = UserManager.Instance.user;
        leagueText.Text = self.QvLeague?.LeagueName ?? "";
        leagueText.Color =
            PvPButtonPanel.IsLegendary ? ColorHelper.colorPresets[ColorHelper.ColorPresets.Legendary] : usual;
        trophyText.Text = self.Trophy.ToString(CultureInfo.InvariantCulture);
    }

    private void OpenLeagueMenu() => MainSceneUIManager.Instance!.OpenLeagueMenu();
}
