using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Announces a drop into a lower league: the old badge with the new one beside it.</summary>
public sealed class LeagueLevelDown : LeagueLevelUp
{
    public Image downLeagueImage = null!;

    protected override void UpdateLeagueUI()
    {
        Show(fromLeague ?? upgradeToLeague);
        downLeagueImage.SetImageSprite(upgradeToLeague.LargeLogoSprite);
    }
}
