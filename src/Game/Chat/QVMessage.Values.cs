using System.Globalization;

namespace Quorvane.Game;

/// <summary>What a message means: its goods, its names, and the text as the player reads it.</summary>
public partial class QVMessage
{
    private const string Retreated = "RETREATED";

    private Meaning<QVResourceGroup[]> activityGroups, argumentGroups;

    /// <summary>Marks a pause in a conversation, with the time of the last message before it.</summary>
    [NotXml] public bool isTimeStamp { get; set; }

    /// <summary>The sender's picture, as others see it.</summary>
    public SpriteDesign? Face => Designs.Find<SpriteDesign>(UserSpriteId) ?? QVUser.HeadOf(UserId);

    /// <summary>Whether the message has goods that are still to be collected.</summary>
    public bool IsReward => MessageType == MessageType.System
        && (ActivityType == ActivityType.Reward
            || ActivityType == ActivityType.None && !string.IsNullOrWhiteSpace(Argument));

    /// <summary>The goods that can still be collected.</summary>
    public QVResourceGroup[] ActivityArgumentResourceGroup =>
        activityGroups.Of(ActivityArgument, static text => SharedManager.ReadRewards(text))!;

    /// <summary>The goods that have been collected, or are on offer.</summary>
    public QVResourceGroup[] ArgumentResourceGroup =>
        argumentGroups.Of(Argument, static text => SharedManager.ReadRewards(text))!;

    public int GetCurrentFleetGiftQuantity() => ActivityArgumentResourceGroup.FirstOrDefault()?.quantity ?? 0;
    public string? GiftObstacle => GetCurrentFleetGiftQuantity() < 1 ? "All gifts collected!" : null;
    public int GetMaxFleetGiftQuantity() => GetCollectedGiftUserNames().Count + GetCurrentFleetGiftQuantity();

    public List<int> GetCollectedGiftUserIds() => ActivityType != ActivityType.Gift ? []
        : [.. Argument.Split(',').Select(static id =>
            int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : (int?)null)
                .OfType<int>().Distinct()];

    public List<QVUser> GetCollectedGiftUserNames() =>
        ActivityType != ActivityType.Gift || MessageString.Length == 0 ? []
            : [.. MessageString.Split(',').Select(static name => new QVUser { Name = name })];

    /// <summary>Whether a player has collected a piece of the gift. The giver gets none.</summary>
    public bool HasThisUserCollectedGift(int userId) => userId != UserId && GetCollectedGiftUserIds().Contains(userId);

    /// <summary>The names in a news text. Its sentence is translated for each reader.</summary>
    [NotXml]
    public IEnumerable<string> Names
    {
        get => Argument.Split('|');
        set => Argument = string.Join('|', value.Select(static name => name.Replace('|', ' ')));
    }

    /// <summary>
    /// Whether the message says how a fight between friends ended. A shared replay has only the sender's own words.
    /// </summary>
    public bool IsResult =>
        MessageType == MessageType.Private && ActivityType == ActivityType.Replay && Argument.Length > 0;

    /// <summary>
    /// The names as they are shown. The last one is translated in news of a war, where it is the star's, and of a loan,
    /// where it is the crew member's. All others are names of players and fleets.
    /// </summary>
    private IEnumerable<string> ShownNames => ActivityType is ActivityType.EngagementEvent or ActivityType.Donated
        ? Names.SkipLast(1).Append(Names.Last().Translate())
        : Names;

    /// <summary>The text as the player reads it. Messages that players have written aren't translated.</summary>
    public string ShownText
    {
        get
        {
            if (ActivityType == ActivityType.FriendRequestAccept) return MessageString.Translate();
            if (IsResult) return ResultText(static text => text.Translate());
            if (!IsFleetNews) return MessageString;
            var rank = AllianceManager.GetMembershipString(AllianceManager.MembershipStringToEnum(ActivityArgument));
            return MessageString.Filled([.. ShownNames, rank.Translate()]);
        }
    }

    /// <summary>Whether the game itself tells the fleet something, in a sentence with names.</summary>
    private bool IsFleetNews => MessageType == MessageType.Alliance && Argument.Length > 0
        && ActivityType is not (ActivityType.None or ActivityType.Gift);

    /// <summary>
    /// Writes how a fight between two friends has ended. Older games show the text as it comes, in English.
    /// </summary>
    public void SetResult(OutcomeType outcome, string enemy)
    {
        Names = [outcome switch
        {
            OutcomeType.AttackerWon => "WON",
            OutcomeType.DefenderWon => "LOST",
            OutcomeType.AttackerRetreated => Retreated,
            _ => "DRAW",
        }, enemy];
        MessageString = ResultText(static text => text);
    }

    private string ResultText(Func<string, string> say) =>
        string.Format(CultureInfo.InvariantCulture,
            say(Names.First() == Retreated ? "{0} from {1}" : "{0} against {1}"), say(Names.First()), Names.Last());

    /// <summary>Takes over the newest values, so that all displays of the message show them.</summary>
    public void MapFrom(QVMessage newest)
    {
        MessageType = newest.MessageType;
        ActivityType = newest.ActivityType;
        ActivityArgument = newest.ActivityArgument;
        Argument = newest.Argument;
        AllianceId = newest.AllianceId;
        AllianceName = newest.AllianceName;
        AllianceSpriteId = newest.AllianceSpriteId;
        ChannelId = newest.ChannelId;
        MessageString = newest.MessageString;
        MessageDate = newest.MessageDate;
        ToUserId = newest.ToUserId;
        SaleId = newest.SaleId;
        UserId = newest.UserId;
        SpeakerId = newest.SpeakerId;
        UserName = newest.UserName;
        UserSpriteId = newest.UserSpriteId;
        RibbonSpriteId = newest.RibbonSpriteId;
        Trophy = newest.Trophy;
        ShipDesignId = newest.ShipDesignId;
        UserType = newest.UserType;
    }
}
