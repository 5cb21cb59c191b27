/*
 * Leads the player through the important messages, with the dictionary of MessageManager as the
 * queue. OnStart clears outdated messages, and the base class then either calls Begin or goes
 * home. Begin collects the files that the tournaments need and shows the first message once the
 * download ends. Each press of the button drops the message on view and shows the next, until none
 * is left and the scene leaves, into the accepted mission if there is one.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows the player's important news one item after another: how a tournament went, or that a mission is offered.
/// </summary>
public sealed class TournamentRewardSceneController : ShowcaseScene<TournamentRewardSceneController>
{
    private const double RewardDelay = 1.5;
    private const float RewardInterval = 0.2f;

    /// <summary>
    /// The message on view, null before the first and after the last; and the mission offer that
    /// was taken, kept here because the queue drops it long before Leave needs it.
    /// </summary>
    private QVMessage? current, accepted;

    public Image background = null!;
    public SceneObject noticeView = null!;
    public Image banner = null!;
    public Label rankText = null!;
    public Label headline = null!;
    public SceneObject rewards = null!;
    public Template rewardItem = null!;
    public SceneObject messageView = null!;
    public Label messageText = null!;
    public Label missionTitle = null!;
    public Label missionDescription = null!;
    public Label actionText = null!;

    protected override bool CanBegin => First != null;

    private static MessageManager Messages => MessageManager.Instance;
    /// <summary>
    /// Looked up anew on each read, so dropping the first message is what moves the scene on.
    /// </summary>
    private static QVMessage? First => Messages.importantMessageDict.Values.FirstOrDefault();

    public override void HandleEscapeButtonPress() => AlertController.ShowQuitDialog();

    /// <summary>The player has seen it.</summary>
    public void CollectRewardsPressed()
    {
        // ShowNext turns the button on again for the next message. After the last one it stays
        // off, so further presses do nothing while the scene leaves.
        if (!returnButton.Interactable || current is not { } seen) return;
        returnButton.Interactable = false;
        SoundManager.Instance.PlaySound("Click.ogg");
        // A mission isn't reported here: its message ID goes along when Leave starts the mission.
        if (seen.MessageType == MessageType.Tournament) Messages.ActionMessage(seen.MessageId);
        Messages.Drop(seen);
        if (seen.MessageType == MessageType.Mission)
        {
            // The player can accept one mission at a time. All other offers are gone with it.
            accepted = seen;
            // ToList makes a copy first, because Drop changes the dictionary that is being read.
            foreach (var other in Messages.importantMessageDict.Values.Where(static message =>
                    message.MessageType == MessageType.Mission).ToList())
                Messages.Drop(other);
        }
        ShowNext();
    }

    protected override void OnStart()
    {
        // Has to come before the base class asks CanBegin, or a queue of nothing but outdated
        // messages would open the scene.
        DropOutdated();
        base.OnStart();
    }

    protected override void Begin()
    {
        SoundManager.Instance.PlayMusic("CheerfulAmbient");
        background.SetImageSprite(SceneViewManager.Instance.Choose(BackgroundType.Main)?.BackgroundSprite,
            nativeSize: false);
        // A set, so a file that several messages share is fetched once.
        var files = new HashSet<int>();
        foreach (var message in Messages.importantMessageDict.Values.Where(static message =>
            message.MessageType == MessageType.Tournament))
        {
            // One unreadable tournament ends Begin here: nothing is downloaded or shown, and
            // closing the alert completes that message and disconnects.
            if (TournamentNotice.Read(message) is not { } notice)
            {
                AlertController.ShowAlert("Oops".Translate(), "An error has occurred.".Translate(), isError: true,
                    closeAction: () => ForceCompleteMessage(message));
                return;
            }
            AssetDownloadHelper.ExtractFileIds(files, notice.Division);
            AssetDownloadHelper.ExtractFileIds(files, notice.Rewards);
        }
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.ScratchyScene);
        // The result is ignored, so the messages appear however the download ended, unless the
        // scene has gone in the meantime.
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (this.IsAlive()) ShowNext();
        });
    }

    /// <summary>A message that can't be read never comes again, and the game restarts.</summary>
    private static void ForceCompleteMessage(QVMessage message)
    {
        Messages.ActionMessage(message.MessageId);
        Messages.Drop(message);
        AlertController.ForceDisconnect();
    }

    /// <summary>Drops outdated messages at the front.</summary>
    private static void DropOutdated()
    {
        while (First is { } first && !MessageManager.StillCounts(first)) Messages.Drop(first);
    }

    private void ShowNext()
    {
        // Messages can run out while the player reads the one before.
        DropOutdated();
        current = First;
        if (current == null)
        {
            Leave();
            return;
        }
        // ShowRewards may still be waiting for its delay. Unless it is stopped, it would add the
        // last message's rewards to the next one.
        Object.StopTasks("Rewards");
        rewards.DestroyChildren();
        returnButton.Object.Active = true;
        returnButton.Interactable = true;
        // Null for a message of any other type, which then gets the plain message view.
        var notice = current.MessageType == MessageType.Tournament ? TournamentNotice.Read(current) : null;
        noticeView.Active = notice != null;
        messageView.Active = notice == null;
        var action = (current.ActivityType == ActivityType.Reward ? "Collect" : "Continue").Translate();
        actionText.Text = notice == null ? action.Capitals() : action;
        if (notice == null) ShowMessageView(current);
        else if (current.ActivityType == ActivityType.Reward) ShowRewardView(notice, current);
        else ShowQualifyView(notice, current);
    }

    private void ShowRewardView(TournamentNotice notice, QVMessage message)
    {
        SoundManager.Instance.PlaySound("Victory.ogg");
        banner.SetImageSprite(Designs.Find<SpriteDesign>(notice.BannerSpriteId));
        // With three banners in a division that isn't individual, ranks 1 and 2 have banners of
        // their own, while rank 3 and those below share the third and show their number.
        rankText.Object.Active = notice.ShowsNumber;
        rankText.Text = string.Create(CultureInfo.InvariantCulture, $"#{notice.Rank}");
        headline.Text = Markup.Plain(notice.Headline(message.MessageString));
        Run(ShowRewards(notice.Rewards), "Rewards");
    }

    private void ShowQualifyView(TournamentNotice notice, QVMessage message)
    {
        SoundManager.Instance.PlaySound("Qualify.ogg");
        banner.SetImageSprite(Designs.Find<SpriteDesign>(notice.Division.LogoSpriteId));
        rankText.Object.Active = false;
        headline.Text = Markup.Plain(message.MessageString);
    }

    private void ShowMessageView(QVMessage message)
    {
        // Without a mission the text stands alone, and both mission labels are hidden.
        var mission = MessageManager.MissionOf(message);
        messageText.Text = Markup.Plain(message.MessageString);
        missionDescription.Object.Active = mission != null;
        missionTitle.Object.Active = mission != null;
        missionTitle.Text = mission?.MissionTitle ?? "";
        missionDescription.Text = mission?.MissionDescription ?? "";
    }

    private IEnumerator<Wait> ShowRewards(QVResourceGroup[] won)
    {
        // After this wait all items are made in one go, and their own delays spread them out:
        // three rewards start to grow after about 1.5, 1.7 and 1.9 seconds.
        yield return Wait.Seconds(RewardDelay);
        for (var i = 0; i < won.Length; i++)
        {
            var item = rewardItem.Make<TournamentRewardItem>(rewards);
            item.animationStartDelay = i * RewardInterval;
            // A quantity of 0 gives an empty text, which hides the item's label.
            item.SetReward(won[i].GetSpriteForReward(), won[i].quantity == 0 ? "" : won[i].Written);
        }
    }

    private void Leave()
    {
        // The mission starts only now, after all other news. If it can't be found any more, the
        // way leads home.
        if (accepted is { } offer && MessageManager.MissionOf(offer) is { } mission)
            MissionStart.StartStorySceneForMission(mission, offer.MessageId);
        else LoadNextScene(nameof(GameSceneName.MainScene));
    }
}
