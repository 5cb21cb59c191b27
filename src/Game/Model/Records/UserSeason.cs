/*
 * Keeps a player's points, VIP purchase and unlocked rewards for one season. The unlocked ids are
 * stored as text joined by commas, and UnlockedRewardDesignIdsList turns them into numbers and
 * back. IsVIP depends on the clock and the active season, so it can change without a change to
 * this record.
 */
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A player's progress in one season.</summary>
public class UserSeason : QVObject
{
    private Meaning<List<int>> unlocked;

    public int UserSeasonId { get; set; }
    public int SeasonDesignId { get; set; }
    public int UserId { get; set; }
    public int Points { get; set; }
    public PurchaseVIPStatus PurchaseVIPStatus { get; set; }
    public DateTime PurchaseVIPDate { get; set; } = new(2000, 1, 1);
    public string UnlockedRewardDesignIds { get; set; } = "";

    public SeasonDesign? SeasonDesign => Designs.Find<SeasonDesign>(SeasonDesignId);

    /// <summary>Whether the player has bought the VIP track of the present season.</summary>
    public bool IsVIP => PurchaseVIPStatus == PurchaseVIPStatus.VIP
        && CurrentPlayer.Instance.ActiveSeason?.SeasonDesignId == SeasonDesignId
        && Clock.Current.Utc > PurchaseVIPDate && SeasonDesign?.EndDate > Clock.Current.Utc;

    [NotXml]
    public List<int> UnlockedRewardDesignIdsList
    {
        // Spaces are removed before the split, so "3, 7" gives 3 and 7; empty text gives an empty
        // list.
        get => unlocked.Of(UnlockedRewardDesignIds, static text => string.IsNullOrEmpty(text) ? []
            : text.Replace(" ", "", StringComparison.Ordinal).Split(',').Select(SafeParse.IntParse).ToList())!;
        set
        {
            // The text is what counts: the parsed list is dropped after it is written, so the next
            // read parses the new text.
            UnlockedRewardDesignIds = string.Join(',', value.Select(id => id.ToString(CultureInfo.InvariantCulture)));
            unlocked.Forget();
        }
    }

    public virtual void MapFrom(UserSeason? userSeason)
    {
        // Null leaves this record as it was.
        if (userSeason == null) return;
        UserSeasonId = userSeason.UserSeasonId;
        SeasonDesignId = userSeason.SeasonDesignId;
        UserId = userSeason.UserId;
        Points = userSeason.Points;
        PurchaseVIPStatus = userSeason.PurchaseVIPStatus;
        PurchaseVIPDate = userSeason.PurchaseVIPDate;
        UnlockedRewardDesignIds = userSeason.UnlockedRewardDesignIds;
    }

    /// <summary>
    /// Goes through the virtual MapFrom, so an override there applies here too.
    /// </summary>
    public void MapFromClient(UserSeason? userSeason) => MapFrom(userSeason);
}
