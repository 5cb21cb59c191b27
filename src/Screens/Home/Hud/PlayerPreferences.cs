using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Preferences that are the player's, not the device's: players who share a device have their own.</summary>
public static class PlayerPreferences
{
    public const string MessagesRead = "LastReadSystemMessagesDate", LastLogin = "PreviousLoginDate",
        TasksSeen = "tasksLastSeenDate";

    private const string Owner = "PreferencesOf";

    private static readonly string[] All =
    [
        MessagesRead, LastLogin, TasksSeen, MessageManager.FleetChatRead, BattleManager.LogSeen,
        SeasonManager.USER_BATTLE_PASS_POINT_KEY, LeagueLevelUpController.STORE_KEY,
        Configuration.GlobalChatKey, Configuration.ChatLanguageKey,
    ];

    /// <summary>Stores the last player's preferences, and restores this one's.</summary>
    public static void SwitchTo(QVUser player)
    {
        var kept = Preferences.Current;
        var former = kept.GetString(Owner);
        var number = player.Id.ToString(CultureInfo.InvariantCulture);
        var next = ServerAddress.Own(number);
        if (former == next) return;
        kept.SetString(Owner, next);
        // Earlier versions knew players of other servers by the number alone, and perhaps a player at home by the same
        // number.
        var isShared = SharedKey.IsCopiedForServer && !Array.Exists(All, name => kept.HasKey($"{name} of {next}"));
        // Older versions kept no owner. Their preferences belong to the last player, who is logged in
        // now, so they stay.
        if (former.Length > 0)
        {
            foreach (var name in All)
            {
                Move(name, $"{name} of {former}");
                Move($"{name} of {(isShared ? number : next)}", name, stays: isShared);
            }
        }
        // Without a stored league the game would celebrate the current one, which the player may have reached long ago
        // on another device.
        if (!kept.HasKey(LeagueLevelUpController.STORE_KEY) && player.QvLeague is { } league)
            kept.SetInt(LeagueLevelUpController.STORE_KEY, league.LeagueId);
        kept.Save();

        void Move(string from, string to, bool stays = false)
        {
            if (!kept.HasKey(from)) return;
            kept.SetString(to, kept.GetString(from));
            if (!stays) kept.DeleteKey(from);
        }
    }
}
