using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What others said and did while the connection was down. It isn't sent again.</summary>
public sealed partial class MessageManager
{
    /// <summary>
    /// After a restart of the server, all games reconnect at once, so their requests are spread over this many seconds.
    /// </summary>
    private const int SpreadSeconds = 60;

    /// <summary>True after a login or a lost connection: messages may have been missed.</summary>
    private bool hasMissed;

    /// <summary>The login whose connection broke. The next login brings everything by itself.</summary>
    private string brokenLogin = "";

    /// <summary>How many times the player had been attacked when the connection broke.</summary>
    private int knownAttacks;

    private GameTask? catchingUp;

    private void NoteBreak(PushState state)
    {
        if (state == PushState.Connected) return;
        loadedChannels.Clear();
        hasMissed = true;
        if (state != PushState.WaitingToReconnect || brokenLogin == Login.AccessToken) return;
        brokenLogin = Login.AccessToken;
        knownAttacks = Attacks(UserManager.Instance.user);
    }

    private void OnChannelsJoined()
    {
        if (!hasMissed) return;
        hasMissed = false;
        catchingUp?.Stop();
        if (brokenLogin == Login.AccessToken) catchingUp = Run(CatchUp(), "What was missed");
        else FetchMissed();
    }

    private IEnumerator<Wait> CatchUp()
    {
        yield return Wait.RealSeconds(UserManager.Instance.user.Id % SpreadSeconds);
        yield return Wait.Until(static () => GameController.CurrentScene == GameSceneName.MainScene);
        brokenLogin = "";
        FetchMissed();
        DataUnionManager.Instance.DownloadNews();
        UserManager.Instance.GetCurrentUser((_, _, _) =>
        {
            if (Attacks(UserManager.Instance.user) != knownAttacks) BattleManager.FetchUnknownBattles();
        });
    }

    /// <summary>How many times others have attacked a player.</summary>
    private static int Attacks(QVUser user) => user.PVPDefenceWins + user.PVPDefenceLosses + user.PVPDefenceDraws;

    /// <summary>
    /// Fetches the messages that friends, the fleet and the game sent while the connection was down. They count as
    /// unread, even while the chat is closed.
    /// </summary>
    private void FetchMissed()
    {
        UserManager.Instance.GetFriends();
        if (!UserManager.stationLogin) LoadChannel(ChatChannel.Private, ListPrivateMessagesFromServer);
        FetchInboxMessages(Object, handler: null);
        FetchAnnouncementMessages(Object, handler: null);
    }
}
