/*
 * Copies facts about the player and the ship to the crash reporter and the statistics, through the
 * helpers that end in Reporters.Try. Numbers and dates are written in the invariant culture, so
 * the reports don't depend on the player's locale.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Tells crash reports and statistics about the player.</summary>
public static partial class Reporters
{
    public static void SetPlayer(QVUser user)
    {
        // Try would drop the reports anyway, but returning here also keeps PEventSentToFirebase
        // from being set when nothing may be sent.
        if (!Configuration.firebaseAvailable) return;
        var id = user.Id.ToString(CultureInfo.InvariantCulture);
        if (user.Name.Length > 0) CrashlyticsHelper.SetCustomKey("Username", user.Name);
        if (user.HasUserRegisterAccount) CrashlyticsHelper.SetCustomKey("Email", user.Email);
        CrashlyticsHelper.SetUserId(id);
        // The second status makes this a single report: it is set right after the event, so later
        // calls skip the block.
        if (user.UserHasStatus(UserStatus.PEvent) && !user.UserHasStatus(UserStatus.PEventSentToFirebase))
        {
            AnalyticsHelper.LogEvent("pEvent");
            UserManager.Instance.SetUserStatusState(UserStatus.PEventSentToFirebase, isOn: true);
        }
        AnalyticsHelper.SetUserId(id);
        // Each property goes through Try by itself, so one that fails doesn't hold up the rest.
        // The last one counts whole seconds since 1970: midnight of 2 January 1970 gives 86400.
        foreach (var (name, value) in ((string, string)[])[
            ("Username", user.Name), ("UserEmail", user.Email),
            ("UserAllianceId", user.AllianceId.ToString(CultureInfo.InvariantCulture)),
            ("UserAlliance", user.AllianceName),
            ("UserLanguageKey", user.LanguageKey),
            ("UserCreationDate", user.CreationDate.ToString("s", CultureInfo.InvariantCulture)),
            ("UserCreationDateInt",
                ((long)(user.CreationDate - DateTime.UnixEpoch).TotalSeconds).ToString(CultureInfo.InvariantCulture)),
        ]) AnalyticsHelper.SetUserProperty(name, value);
    }

    public static void SetShip(ShipDesign? design)
    {
        if (design == null) return;
        var level = design.ShipLevel.ToString(CultureInfo.InvariantCulture);
        foreach (var (name, value) in ((string, string)[])
            [
                ("ShipDesignName", design.ShipDesignName), ("Level", level), ("current_level", level)
            ])
            AnalyticsHelper.SetUserProperty(name, value);
    }
}
