using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class HeartbeatActions
{
    public const string Path = "/UserService/HeartBeat4";

    /// <summary>
    /// A program may send heartbeats without end. One this soon after the last one saved isn't written to disk.
    /// </summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    [Action(Path, Right = nameof(AlliancePermissions.canView))]
    public static Reply HeartBeat(Ask ask)
    {
        ask.CheckByLogin();
        var settings = ask.World.Designs.Settings;
        if (settings.IsUnderMaintenance(ask.Now)) throw new Refusal(settings.MaintenanceMessage, ErrorCode.Maintenance);
        // A date ahead of the clock is replaced, too.
        if ((ask.Now - ask.Player.LastHeartBeatDate).Duration() >= Pause)
        {
            ask.Player.LastHeartBeatDate = ask.Now;
            ask.Save(ask.Player);
        }
        // The game sends it back with the next one.
        var number = (int)ask.Now.TimeOfDay.TotalSeconds;
        return new Reply("HeartBeatReply") { string.Create(CultureInfo.InvariantCulture,
            $"<HeartBeat number=\"{number}\" success=\"true\" />"), Quizzes.Of(ask) };
    }
}
