using System.Globalization;

namespace Quorvane.Game;

public partial class QVMessage
{
    private const string Retreated = "RETREATED";

    private Meaning<QVResourceGroup[]> activityGroups, argumentGroups;

    /// <summary>Stands in a talk where it paused, with the time of the last words before.</summary>
    [NotXml] public bool isTimeStamp { get; set; }

    /// <summary>Of whoever has said it, as others see them.</summary>
    public SpriteDesign? Face => Designs.Find<SpriteDesign>(UserSpriteId) ?? QVUser.HeadOf(UserId);

    /// <summary>Brings goods that wait to be collected, or brought them.</summary>
    public bool IsReward => MessageType == MessageType.System
        && (ActivityType == ActivityType.Reward || ActivityType == ActivityType.None && !string.IsNullOrWhiteSpace(Argument));

    /// <summary>What is still to be had.</summary>
    public QVResourceGroup[] ActivityArgumentResourceGroup => activityGroups.Of(ActivityArgument, static text => SharedManager.ReadRewards(text))!;

    /// <summary>What was collected already, or is offered.</summary>
    public QVResourceGroup[] ArgumentResourceGroup => argumentGroups.Of(Argument, static text => SharedManager.ReadRewards(text))!;

    public int GetCurrentFleetGiftQuantity() => ActivityArgumentResourceGroup.FirstOrDefault()?.quantity ?? 0;
    public string? GiftObstacle => GetCurrentFleetGiftQuantity() < 1 ? "All gifts collected!" : null;
    public int GetMaxFleetGiftQuantity() => GetCollectedGiftUserNames().Count + GetCurrentFleetGiftQuantity();

    public List<int> GetCollectedGiftUserIds() => ActivityType != ActivityType.Gift ? []
        : [.. Argument.Split(',').Select(static id => int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : (int?)null).OfType<int>().Distinct()];

    public List<QVUser> GetCollectedGiftUserNames() => ActivityType != ActivityType.Gift || MessageString.Length == 0 ? []
        : [.. MessageString.Split(',').Select(static name => new QVUser { Name = name })];

    /// <summary>Whoever gives takes none.</summary>
    public bool HasThisUserCollectedGift(int userId) => userId != UserId && GetCollectedGiftUserIds().Contains(userId);

    /// <summary>They fill the text of news, whose sentence each player reads in the own language.</summary>
    [NotXml] public IEnumerable<string> Names { get => Argument.Split('|'); set => Argument = string.Join('|', value.Select(static name => name.Replace('|', ' '))); }

    /// <summary>How a fight between friends has ended. A replay that somebody shares has only their own words.</summary>
    public bool IsResult => MessageType == MessageType.Private && ActivityType == ActivityType.Replay && Argument.Length > 0;

    /// <summary>News of a war end with the star's name, those of a loan with the crew's; all others are names of people and fleets.</summary>
    private IEnumerable<string> ShownNames => ActivityType is ActivityType.EngagementEvent or ActivityType.Donated ? Names.SkipLast(1).Append(Names.Last().Translate()) : Names;

    /// <summary>As the player reads it. What people say stays as it is.</summary>
    public string ShownText => ActivityType == ActivityType.FriendRequestAccept ? MessageString.Translate()
        : IsResult ? ResultText(static text => text.Translate())
        : MessageType != MessageType.Alliance || Argument.Length == 0 || ActivityType is ActivityType.None or ActivityType.Gift ? MessageString
        : string.Format(CultureInfo.InvariantCulture, MessageString.Translate(), [.. ShownNames, AllianceManager.GetMembershipString(AllianceManager.MembershipStringToEnum(ActivityArgument)).Translate()]);

    /// <summary>For the talk of two friends. Older games show the text as it comes, in English.</summary>
    public void TellResult(OutcomeType outcome, string enemy)
    {
        Names = [outcome switch { OutcomeType.AttackerWon => "WON", OutcomeType.DefenderWon => "LOST", OutcomeType.AttackerRetreated => Retreated, _ => "DRAW" }, enemy];
        MessageString = ResultText(static text => text);
    }

    private string ResultText(Func<string, string> say) =>
        string.Format(CultureInfo.InvariantCulture, say(Names.First() == Retreated ? "{0} from {1}" : "{0} against {1}"), say(Names.First()), Names.Last());

    /// <summary>Takes the newest form, so that all who show the message show it.</summary>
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
        UserName = newest.UserName;
        UserSpriteId = newest.UserSpriteId;
        RibbonSpriteId = newest.RibbonSpriteId;
        Trophy = newest.Trophy;
        ShipDesignId = newest.ShipDesignId;
        UserType = newest.UserType;
    }
}
