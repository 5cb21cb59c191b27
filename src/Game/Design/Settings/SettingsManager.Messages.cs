using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Messages from the server to the game itself: logins elsewhere, new ranks and changed records.</summary>
public partial class SettingsManager
{
    private CrashLogClass? crashLog;

    protected override void OnCreated()
    {
        crashLog = new CrashLogClass();
        MessageManager.newMessageDelegate.Add(this, static news => ServerMessageReceived(news.Message, news.IsPusher));
    }

    protected override void onDestroySingleton() => crashLog?.Dispose();

    public static void ServerMessageReceived(QVMessage message, bool isPusher)
    {
        if (!isPusher) return;
        var user = UserManager.Instance.user;
        var isForOthers = message.ToUserId != 0 && message.ToUserId != user.Id;
        if (message.ActivityType is ActivityType.MembershipChanged or ActivityType.Joined or ActivityType.Application)
            AllianceManager.Instance.NoteMembers();
        if (message.ActivityType == ActivityType.MembershipChanged)
        {
            if (!isForOthers) UserManager.Instance.NoteNews();
            AllianceManager.TakeRank(message.ToUserId, AllianceManager.MembershipStringToEnum(message.ActivityArgument),
                message.ShownText);
        }
        if (isForOthers) return;

        switch (message.ActivityType)
        {
            case ActivityType.DeviceLogin when message.ActivityArgument != UserManager.Instance.deviceKey.Md5Sum():
                EndLogin(message.MessageString);
                break;
            case ActivityType.ModelUpdate when message.MessageType == MessageType.System
                && message.ActivityArgument.Length > 0:
                ParseMessageXML(Unescape(message.ActivityArgument));
                break;
            case ActivityType.ReloadUserData:
                UserManager.Instance.GetCurrentUser();
                break;
            case ActivityType.UpdateSyncData when GameController.CurrentScene == GameSceneName.MainScene:
                ShowSyncWarning(message);
                break;
            case ActivityType.UpdateSyncData:
                pendingServerMessage = message;
                break;
        }
    }

    /// <summary>
    /// Ends a login that isn't valid any more, and says why. The next heartbeat would be refused, and the player would
    /// see that instead of the reason.
    /// </summary>
    public static void EndLogin(string reason)
    {
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        AlertController.ShowDisconnectPanel("Disconnected", reason, "Reload");
    }

    /// <summary>A warning that has arrived in another scene. The main scene shows it.</summary>
    [PerSession] private static partial QVMessage? pendingServerMessage { get; set; }

    public static void ShowPendingServerMessage()
    {
        if (pendingServerMessage is not { } message) return;
        pendingServerMessage = null;
        ShowSyncWarning(message);
    }

    private static void ShowSyncWarning(QVMessage message) =>
        AlertController.ShowAlert("Oops".Translate(), message.MessageString, isError: true,
            closeAction: static () => GameController.ReloadGame());

    private static string Unescape(string text)
    {
        try
        {
            return Regex.Unescape(text);
        }
        catch (ArgumentException)
        {
            // A text with a lone backslash wasn't escaped.
            return text;
        }
    }
}
