using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A line of the fleet: words, a gift, or what has happened.</summary>
public sealed partial class AllianceChatCell : ChatCell
{
    /// <summary>In the classic chat all names take as much room as the longest.</summary>
    [PerSession] internal static partial float nameWidth { get; set; }

    private static Color Notice => ColorHelper.colorPresets[ColorHelper.ColorPresets.Oskwell];

    public SceneObject news = null!;
    public Image newsIcon = null!;
    public Label newsText = null!;
    public SceneObject answerButtons = null!;
    public AllianceGiftUI allianceGiftUI = null!;

    protected override bool shouldShowAllianceDetails => false;

    /// <summary>
    /// The news that answers an application to join; null until there is one. It is also null for members who don't
    /// decide on applications: they read both lines.
    /// </summary>
    internal static QVMessage? OutcomeOf(QVMessage line) =>
        line.ActivityType != ActivityType.Application || !Decides
            ? null
            : MessageManager.Instance.allianceMessageDict.Values.Where(later =>
                later.ActivityType == ActivityType.MembershipChanged && later.ToUserId == line.UserId
                    && later.MessageId > line.MessageId).MinBy(static later => later.MessageId);

    /// <summary>By the player's personal rank, even aboard the starbase.</summary>
    private static bool Decides => (UserManager.OriginalQvUser ?? UserManager.Instance.user).AllianceMembership
        >= AllianceMembership.Commander;

    /// <summary>An announcement speaks for the fleet, not for its writer.</summary>
    protected override bool IsOwn => base.IsOwn && Row.ActivityType != ActivityType.AllianceAnnouncement;

    public void AcceptButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AllianceManager.Instance.ApproveMember(Row.UserId, endAction: null);
    }

    public void RejectButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AllianceManager.Instance.SetMembership(Row.UserId, nameof(AllianceMembership.None), endAction: null,
            isCandidate: true);
    }

    public void ReplayButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (int.TryParse(Row.ActivityArgument, NumberStyles.Integer, CultureInfo.InvariantCulture, out var battle))
            MatchStart.Replay(battle, sharedBy: Row.UserId);
    }

    protected override void UpdateUI()
    {
        var isGift = Row.ActivityType == ActivityType.Gift;
        var isWords = Row.ActivityType is ActivityType.None or ActivityType.Replay or ActivityType.AllianceAnnouncement;
        allianceGiftUI.Object.Active = isGift;
        news.Active = !isGift && !isWords;
        if (isGift) allianceGiftUI.UpdateUI(Row);
        if (isWords)
        {
            if (nameWidth > 0) Spoken.who.Object.GetOrAdd<LayoutElement>().MinWidth = nameWidth;
            Speak(Row.ActivityType == ActivityType.Replay ? Notice : null);
            return;
        }
        own.Object.Active = false;
        theirs.Object.Active = false;
        if (!isGift) ShowNews();
    }

    private void ShowNews()
    {
        var outcome = OutcomeOf(Row);
        newsText.Text = (outcome ?? Row).ShownText;
        newsText.Color = Row.ActivityType switch
        {
            ActivityType.MembershipChanged when Says("demoted") || Says("kicked") => Markup.Red,
            ActivityType.AllianceSettingsUpdated or ActivityType.EngagementEvent => Notice,
            _ => new Color(0, 1, 0),
        };
        newsIcon.Sprite = Sprites.Current.Find(Row.ActivityType switch
        {
            ActivityType.MembershipChanged => Says("left") || Says("kicked") ? "icon.run" : "icon.medal",
            ActivityType.Donated => "icon.gift",
            ActivityType.EngagementEvent => "icon.swords",
            ActivityType.AllianceSettingsUpdated => "icon.settings",
            _ => "icon.addFriend",
        });
        answerButtons.Active = Row.ActivityType == ActivityType.Application && outcome == null && Decides;

        // The server only says in words what has happened.
        bool Says(string word) => Row.MessageString.Contains(word, StringComparison.Ordinal);
    }
}
