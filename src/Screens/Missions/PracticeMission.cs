/*
 * Asks a test service to ready the player for a mission, takes over the user that comes back, and
 * on success passes the mission and an optional message id to a callback.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads straight into a mission: a test server puts the player where it is.</summary>
public sealed class PracticeMission : SingletonManager<PracticeMission>
{
    public static void Begin(int id) => Prepare(id, MissionStart.Begin);

    public static void Prepare(int id, Action<MissionDesign, int?> ready)
    {
        // Set by the Root reader and used once the call succeeds. A missing, unreadable or zero id
        // gives null, which MissionStart treats as a mission chosen by the player.
        int? message = null;
        Instance.Call("/TestService/ReadyFor").With("missionDesignId", id).Token().Post()
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Root(value => message = int.TryParse(value("messageId"), NumberStyles.Integer,
                    CultureInfo.InvariantCulture, out var sent) && sent != 0
                ? sent
                : null)
            .Send((failure, success, _) =>
            {
                if (success) ready(MissionManager.GetMissionDesignById(id)!, message);
                else Log.Error($"Mission {id} can't be played: {failure}");
            });
    }
}
