/*
 * Holds small data records for tasks, situations, votes, wishlists, room items, training and
 * legendary battle results, plus shared constants. Records keep the ids of designs, and properties
 * such as TaskDesign look the design up at each read, so callers have to expect null. The MapFrom
 * methods copy chosen fields into an existing instance, which lets other objects keep their
 * reference to it. The one longer calculation is in LegendaryResult, which scales its trophies and
 * rewards in place from two strings of modifiers.
 */
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A fleet's progress on a task.</summary>
public class AllianceTask : QVObject
{
    public int AllianceTaskId { get; set; }
    public int TaskDesignId { get; set; }
    public int AllianceId { get; set; }
    public int ProgressValue { get; set; }
    public DateTime UpdateDate { get; set; } = new(2000, 1, 1);

    public TaskDesign? TaskDesign => Designs.Find<TaskDesign>(TaskDesignId);
    /// <summary>
    /// The comparison is strict, so a task still runs at the very moment of AvailableTo. Without a
    /// design this and HasStarted are both false: the task then counts as neither started nor
    /// expired.
    /// </summary>
    public bool HasExpired => TaskDesign is { } design && Clock.Current.Utc > design.AvailableTo;
    public bool HasStarted => TaskDesign is { } design && design.AvailableFrom < Clock.Current.Utc;
    /// <summary>
    /// A missing design gives null, which matches neither category, so the result is false.
    /// </summary>
    public bool IsTemplate => TaskDesign?.TaskCategory is TaskCategory.BattlePassDailyTemplate or TaskCategory.BattlePassSeasonTemplate;

    /// <summary>
    /// AllianceTaskId and UpdateDate keep their old values; a caller that needs them has to set
    /// them itself.
    /// </summary>
    public virtual void MapFrom(AllianceTask qvTask) =>
        (TaskDesignId, AllianceId, ProgressValue) = (qvTask.TaskDesignId, qvTask.AllianceId, qvTask.ProgressValue);
}

/// <summary>A condition that holds for a time, for everybody or for one player.</summary>
public class Situation : QVObject
{
    public int SituationId { get; set; }
    public int SituationDesignId { get; set; }
    public int UserId { get; set; }
    public SituationCategory SituationCategory { get; set; }
    public DateTime FromDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2100, 1, 1);
    public int RemainingCount { get; set; }
    /// <summary>
    /// Starts at the device's time when the object is created, unlike the fixed defaults of the
    /// other two dates.
    /// </summary>
    public DateTime ResetDate { get; set; } = Clock.Current.DeviceUtc;

    public SituationDesign? SituationDesign => Designs.Find<SituationDesign>(SituationDesignId);

    public virtual void MapFrom(Situation situation)
    {
        (SituationId, SituationDesignId, UserId, SituationCategory) = (situation.SituationId, situation.SituationDesignId, situation.UserId, situation.SituationCategory);
        (FromDate, EndDate, RemainingCount, ResetDate) = (situation.FromDate, situation.EndDate, situation.RemainingCount, situation.ResetDate);
    }

    /// <summary>
    /// Goes through the virtual MapFrom, so an override in a subclass applies here too.
    /// </summary>
    public void MapFromClient(Situation situation) => MapFrom(situation);
}

public class Vote : QVObject
{
    public int VoteId { get; set; }
    public int UserId { get; set; }
    public int MissionDesignId { get; set; }
    public int MissionEventId { get; set; }
    public DateTime VoteDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2000, 1, 1);

    /// <summary>
    /// Copies everything except VoteId, which stays that of the receiving object.
    /// </summary>
    public virtual void MapFrom(Vote vote) =>
        (UserId, MissionDesignId, MissionEventId, EndDate, VoteDate) = (vote.UserId, vote.MissionDesignId, vote.MissionEventId, vote.EndDate, vote.VoteDate);
}

public class VoteResult : QVObject
{
    /// <summary>
    /// Declaring the other constructor removes the implicit empty one, so it is written out for
    /// code that creates the object first and fills it afterwards.
    /// </summary>
    public VoteResult() { }

    public VoteResult(int missionEventId, int totalVotes) => (MissionEventId, TotalVotes) = (missionEventId, totalVotes);

    public int MissionEventId { get; set; }
    public int TotalVotes { get; set; }
    public QVMissionEvent? MissionEvent { get; set; }
    [NotXml] public float TotalVotePercentage { get; set; }
}

public class UserWishlist : QVObject
{
    public int UserWishlistId { get; set; }
    public int UserId { get; set; }
    public int ItemId { get; set; }
    public int UseCount { get; set; }
    public string WishlistString { get; set; } = "";

    /// <summary>
    /// Read from WishlistString at each access, so it follows changes to the string. Only the first
    /// group is taken.
    /// </summary>
    public QVResourceGroup? ResourceGroup => RewardText.First(WishlistString);
}

/// <summary>How the legendary league changes what a battle is worth.</summary>
public class LegendaryResult : QVObject
{
    [NotXml] public int AttackerWinMineralsResult { get; set; }
    [NotXml] public int AttackerWinGasResult { get; set; }
    [NotXml] public int AttackerWinVorazirResult { get; set; }
    [NotXml] public int AttackerWinXPResult { get; set; }
    public OutcomeType OutcomeType { get; set; }
    public int WinTrophyResult { get; set; }
    public string AttackerWinRewards { get; set; } = "";

    /// <summary>Percent of the hull that is left.</summary>
    public double DefendingShipHpPercentage { get; set; } = 100;
    /// <summary>
    /// UpdateLegendaryBattleRewards raises this to 100 for a win without escape or timeout, and
    /// otherwise leaves it alone.
    /// </summary>
    public double LeagueBonusPercentage { get; set; } = 50;

    /// <summary>The modifiers are percentages joined by "|": trophies by outcome and hull, rewards for a win and for the rest.</summary>
    public void UpdateLegendaryBattleRewards(string? legendaryResultTrophyModifiers, string? legendaryResultRewardModifiers, bool escapeOrTimeOut)
    {
        // Both strings are needed. If either is missing, nothing changes, not even the league
        // bonus of a clear win.
        if (string.IsNullOrEmpty(legendaryResultTrophyModifiers) || string.IsNullOrEmpty(legendaryResultRewardModifiers)) return;
        // The positions carry the meaning. Covering each case below takes ten trophy numbers, of
        // which the one at index 0 is not read, and two reward numbers.
        var (trophies, rewards) = (Numbers(legendaryResultTrophyModifiers), Numbers(legendaryResultRewardModifiers));
        if (OutcomeType == OutcomeType.AttackerWon && !escapeOrTimeOut)
        {
            // A clear win scales only the rewards; WinTrophyResult stays as it was.
            ScaleRewards(rewards[0]);
            LeagueBonusPercentage = 100;
            return;
        }
        // Each outcome owns three neighbouring trophy numbers, and this is the index of the first:
        // 1 to 3 for a draw, 4 to 6 for a retreat or a win by escape or timeout, 7 to 9 for a
        // defender's win.
        var first = OutcomeType switch
        {
            OutcomeType.AttackerWon or OutcomeType.AttackerRetreated => 4,
            OutcomeType.DefenderWon => 7,
            OutcomeType.Draw => 1,
            _ => 0,
        };
        // NaN has to be caught here, since it fails both comparisons below and would pass for a
        // hull under 50 percent.
        if (first == 0 || double.IsNaN(DefendingShipHpPercentage)) return;
        // The hull picks one of the three: under 50, from 50 to under 100, or 100 and more. A draw
        // at 60 percent reads index 1 + 1 = 2. If that holds 50, a WinTrophyResult of 25 becomes
        // 25 * 50 / 100 = 12, as integer division drops the fraction.
        var modifier = trophies[first + (DefendingShipHpPercentage >= 100 ? 2 : DefendingShipHpPercentage >= 50 ? 1 : 0)];
        // An untouched defender who wins gets a fixed number.
        WinTrophyResult = first == 7 && DefendingShipHpPercentage >= 100 ? modifier : unchecked(WinTrophyResult * modifier) / 100;
        // Results are written back over their inputs, so a second call would scale the already
        // scaled trophies and rewards again.
        ScaleRewards(rewards[1]);
    }

    /// <summary>
    /// Dividing by 100.0 keeps the fraction: 75 gives 0.75, where integer division would give 0.
    /// </summary>
    private void ScaleRewards(int percent) => AttackerWinRewards = Currency.ReturnStringFromTupleListWithMultiplier(AttackerWinRewards, percent / 100.0, true);

    /// <summary>
    /// An empty or non-numeric part makes int.Parse throw, so "50||20" fails instead of shifting
    /// the later positions.
    /// </summary>
    private static int[] Numbers(string text) => text.Split('|').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
}

/// <summary>For each draw, how many of the player's draws count toward its guaranteed hero.</summary>
public class CrewDraws : Jsonable
{
    public Dictionary<int, int>? Draws { get; set; }

    public string ToJsonString() => ToJson();
    public static CrewDraws FromJson(string drawsString) => FromJson<CrewDraws>(drawsString);
}

public static class Constant
{
    /// <summary>The ship level from which seasons and the battle pass exist.</summary>
    public const int MinShipLevelForSeason = 3;

    /// <summary>Stands for a number in the rewards of a fleet gift.</summary>
    public const string FleetGiftVariable = "USD";
    public const string OldFleetGiftVariable = "number";

    /// <summary>
    /// The ranges meet at their ends: 1000000 closes the first and opens the CN one. The last range
    /// ends at the largest int.
    /// </summary>
    public const int MIN_DESIGN_RANGE_ID = 0;
    public const int MAX_DESIGN_RANGE_ID = 1000000;
    public const int CN_MIN_DESIGN_RANGE_ID = 1000000;
    public const int CN_MAX_DESIGN_RANGE_ID = 2000000;
    public const int MIN_DATA_SYSTEM_RANGE_ID = 2000000000;
    public const int MAX_DATA_SYSTEM_RANGE_ID = 2147483647;
}

public class ItemDesignData
{
    public CurrencyType Type { get; set; }
    /// <summary>
    /// Set explicitly, so the default doesn't depend on which member of the enum has the value
    /// zero.
    /// </summary>
    public Rarity Rarity { get; set; } = Rarity.None;
    public ItemSubType ItemSubType { get; set; }
    public int CollectionDesignId { get; set; }
    public int Quantity { get; set; }
}

/// <summary>An item placed in a room.</summary>
public class RoomItem : QVObject
{
    public int RoomItemId { get; set; }
    public int RoomId { get; set; }
    public int ShipId { get; set; }
    public int ItemId { get; set; }
    public int ItemDesignId { get; set; }
}

public class Training
{
    public Training() { }

    public Training(TrainingStat trainingStat, int seconds) => (TrainingStat, Seconds) = (trainingStat, seconds);

    public TrainingStat TrainingStat { get; set; }
    public int Seconds { get; set; }
}
