using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class HeartbeatActions
{
    public const string Path = "/UserService/HeartBeat4";

    [Action(Path, Right = nameof(AlliancePermissions.canView))]
    public static Reply HeartBeat(Ask ask)
    {
        ask.CheckByLogin();
        var settings = ask.World.Designs.Settings;
        if (settings.IsMaintainedAt(ask.Now)) throw new Refusal(settings.MaintenanceMessage, ErrorCode.Maintenance);
        ask.Player.LastHeartBeatDate = ask.Now;
        ask.Save(ask.Player);
        var number = ask.World.RaiseCount(ask.PlayerId, "HeartBeat", ask.Now);
        return new Reply("HeartBeatReply") { string.Create(CultureInfo.InvariantCulture,
            $"<HeartBeat number=\"{number}\" success=\"true\" />"), Quizzes.Of(ask) };
    }
}
