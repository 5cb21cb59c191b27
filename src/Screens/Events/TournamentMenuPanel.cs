using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The prizes of a tournament without divisions.</summary>
public sealed class TournamentMenuPanel : MenuPanel
{
    /// <summary>
    /// The panel that explains the tournament. If no days are set for finals, there are no divisions.
    /// </summary>
    public static string InfoPanel => SettingsManager.Instance.settings.TournamentFinalDuration < 1
        ? nameof(TournamentMenuPanel)
        : nameof(DivisionTournamentMenuPanel);
}
