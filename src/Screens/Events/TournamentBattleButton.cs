using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A star for each battle of the day; those that are over are grey.</summary>
public sealed class TournamentBattleButton : Component
{
    private static readonly Color Used = new(0.5f, 0.5f, 0.5f);

    public Image[] attemptStarIcons = [];

    protected override void OnEnabled()
    {
        // If there is no pool of bonus stars, its setting holds the number of battles in a day.
        var attempts = TournamentManager.HasBonusPool ? 0 : SettingsManager.Instance.settings.TournamentBonusScore;
        var left = attempts - UserManager.Instance.user.StarBattlesToday;
        for (var i = 0; i < attemptStarIcons.Length; i++)
        {
            attemptStarIcons[i].Object.Active = i < attempts;
            attemptStarIcons[i].Color = i < left ? Color.White : Used;
        }
    }
}
