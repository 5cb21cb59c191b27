using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Adverts that players watch for a reward. The server is first told what the next one pays for, and grants it once the
/// advert has been watched. There are no outside offers here, and nobody is told who is playing.
/// </summary>
public static partial class AdManager
{
    /// <summary>What members read: they get the reward without watching an advert.</summary>
    public const string ThanksToMembers = "Thank you for supporting us.";

    public const string DontShowKey = "DontShowAdRewardNotification";

    public static bool AdReady => FeatureManager.enableRewardedVideoAds && OutsideServices.Adverts.IsLoaded;

    /// <summary>An advert is wanted, running or waiting for its reward: buttons that offer more of them wait.</summary>
    [PerSession] public static partial bool IsAdShowing { get; private set; }

    /// <summary>The reward for an advert has been given. Members haven't watched one.</summary>
    [PerSession(From = nameof(NewSignal))]
    public static partial Signal<RewardVideoIntention> RewardVideoComplete { get; }

    /// <summary>The words on a button that starts an advert. Members, who see none, read what they get.</summary>
    public static string Offer(string toMembers) => UserManager.Instance.user.IsVIP ? toMembers : "Watch Ad";

    /// <summary>
    /// Shows an advert that pays for something. Before the first one, the player is asked whether adverts may be
    /// personalised; they are shown either way. Members need none: they get the reward at once.
    /// </summary>
    /// <param name="unpaid">It wasn't watched to its end, or nothing came of it.</param>
    public static void ShowVideoAd(RewardVideoIntention intention, int argument, Action? unpaid = null)
    {
        var isMember = UserManager.Instance.user.IsVIP;
        if (IsAdShowing || !isMember && !AdReady)
        {
            unpaid?.Invoke();
            return;
        }
        IsAdShowing = true;
        if (isMember)
            UserManager.Instance.AddVIPAdRewards(new AdIntention(intention, argument),
                failure => Finish(intention, failure, unpaid));
        else if (Preferences.Current.GetInt("ConsentAcquired") == 1) Announce(intention, argument, unpaid);
        else CheckConsent(_ => Announce(intention, argument, unpaid));
    }

    /// <summary>Asks the player whether adverts may be personalised.</summary>
    public static void CheckConsent(Action<bool>? endAction) =>
        AlertController.ShowConsentDialogPanel(endAction, countdownTime: 3);

    private static void Announce(RewardVideoIntention intention, int argument, Action? unpaid) =>
        UserManager.Instance.SetAdIntention(intention, argument, isAccepted =>
        {
            IsAdShowing = isAccepted;
            if (!isAccepted)
            {
                unpaid?.Invoke();
                return;
            }
            AnalyticsHelper.LogEvent("watch_ad_request", ("intention", intention.ToString()), ("argument", argument));
            OutsideServices.Adverts.Show(wasWatched =>
            {
                if (wasWatched)
                {
                    UserManager.Instance.ClaimAdReward(failure => Finish(intention, failure, unpaid));
                    return;
                }
                IsAdShowing = false;
                unpaid?.Invoke();
            });
        });

    private static void Finish(RewardVideoIntention intention, QVServerMessage? failure, Action? unpaid)
    {
        IsAdShowing = false;
        if (failure != null)
        {
            unpaid?.Invoke();
            AlertController.ShowRefusal(failure);
            return;
        }
        // The repair panel itself says that the hull is undamaged.
        if (intention != RewardVideoIntention.RepairShipHp) ShowReward(Thanks(intention));
        RewardVideoComplete.Raise(intention);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    private static string Thanks(RewardVideoIntention intention) => intention switch
    {
        RewardVideoIntention.Vorazir when UserManager.Instance.user.IsVIP =>
            $"{ThanksToMembers.Translate()} {"Check your Inbox in the Chat Menu for your reward!".Translate()}",
        // Members get the reward without watching anything.
        _ when UserManager.Instance.user.IsVIP => ThanksToMembers.Translate(),
        RewardVideoIntention.Vorazir =>
            "Thank you for watching this video ad. Check your Inbox in the Chat Menu for your reward!".Translate(),
        RewardVideoIntention.RushRoomConstruction =>
            "Thank you for watching this video ad. Your room construction time has been reduced by {0}!".Filled(
                SharedManager.ConvertTimeToString(SettingsManager.Instance.settings.RewardVideoTimeReduction)),
        _ => "Thank you for watching this video ad. Your reward should be applied shortly!".Translate(),
    };

    /// <summary>Reports the reward. The alert can be switched off.</summary>
    private static void ShowReward(string text)
    {
        if (Preferences.Current.GetInt(DontShowKey) == 1) return;
        AlertController.ShowAlert(new AlertContent
        {
            Title = "Quorvane Ads".Translate(), Message = text,
            CheckBoxText = "Don't show this again".Translate(),
            CheckBoxClosed = static isTicked =>
            {
                if (!isTicked) return;
                Preferences.Current.SetInt(DontShowKey, 1);
                Preferences.Current.Save();
            },
        });
    }

    private static Signal<RewardVideoIntention> NewSignal() => new();
}
