/*
 * Copies chosen values from another user record into this one, and derives a ribbon picture and a
 * reward flag from the record's own values.
 */
namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class QVUser
{
    /// <summary>
    /// Overwrites the listed values even where the source holds null or a default; MapDayFromUser
    /// takes over the rest.
    /// </summary>
    public void MapPusherModelUpdateDataFromUser(QVUser source)
    {
        BoostEndDate = source.BoostEndDate;
        VipExpiryDate = source.VipExpiryDate;
        UserStatus = source.UserStatus;
        BoostAmount = source.BoostAmount;
        Email = source.Email;
        EmailStatus = source.EmailStatus;
        LeagueType = source.LeagueType;
        DailyPVPAttacks = source.DailyPVPAttacks;
        TotalBattleSearches = source.TotalBattleSearches;
        MapDayFromUser(source);
    }

    public SpriteDesign? RibbonSprite => Designs.Find<SpriteDesign>(RibbonSpriteId);

    public bool RewardsCollectable => RewardsCollectableAmount > 0;
}
