using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The player for whom records are shown: the one who is logged in; on a server the one whose request is answered.
/// </summary>
public class CurrentPlayer
{
    private static readonly SessionValue<CurrentPlayer> Shared = new(static () => new CurrentPlayer());

    public static CurrentPlayer Instance
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    public virtual int Id => User?.Id ?? 0;
    public virtual QVUser? User => UserManager.HasInstance ? UserManager.Instance.user : null;
    public virtual QVShip? Ship => null;

    /// <summary>The id of the player's fleet; 0 without one.</summary>
    public virtual int AllianceId => User?.AllianceId ?? 0;
    public virtual int ShipLevel => Ship?.ShipDesign?.ShipLevel ?? 0;
    public virtual int DailyChallengeWinStreak => User?.DailyChallengeWinStreak ?? 0;

    /// <summary>Whether the player is logged in to the fleet's starbase instead of the player's own ship.</summary>
    public virtual bool IsAtStarbase => UserManager.stationLogin;

    /// <summary>The settings that the server has for all players.</summary>
    public virtual Setting Settings => SettingsManager.Instance.settings;

    /// <summary>Days for which a task can still be collected after its end; a setting of the server.</summary>
    public virtual int TaskGracePeriod =>
        SettingsManager.HasInstance ? SettingsManager.Instance.settings.GracePeriod : 0;

    /// <summary>The current season. If there are several, it is the one that began first.</summary>
    public virtual SeasonDesign? ActiveSeason
    {
        get
        {
            var now = Clock.Current.Utc;
            return Designs.All<SeasonDesign>().Where(s => s.FromDate < now && s.EndDate > now)
                .MinBy(static s => s.FromDate);
        }
    }

    /// <summary>
    /// The player's points in the present season; 0 while the game still has only the record of the last one.
    /// </summary>
    public int SeasonPoints =>
        User?.UserSeason is { } own && own.SeasonDesignId == ActiveSeason?.SeasonDesignId ? own.Points : 0;

    /// <summary>
    /// The part of a star that the player has explored so far, from 0 to 100. Aboard a starbase every star is known.
    /// </summary>
    public virtual double ExploredPercentage(int starSystemId) =>
        IsAtStarbase ? 100 : Ship?.ExploredPercentage(starSystemId) ?? 0;

    /// <summary>Whether the player owns a set of skins.</summary>
    public virtual bool HasSkin(int skinSetId) =>
        UserManager.HasInstance && UserManager.Instance.UserHasUnlockedSkin(Id, skinSetId);

    /// <summary>Whether the player owns fewer of an item, a room or a crew member than the limit.</summary>
    public virtual bool OwnsFewer(CurrencyType kind, int designId, int limit) => kind switch
    {
        CurrencyType.Room => RoomManager.CanPurchaseRoom(designId, limit),
        CurrencyType.Item => ItemManager.CanPurchaseItem(designId, limit),
        CurrencyType.Character => (Ship?.CountCharactersByCharacterDesign(designId) ?? 0) < limit,
        _ => true,
    };

    /// <summary>The items of a design on the player's ship.</summary>
    public virtual QVItem? Item(int itemDesignId) => Ship?.GetItemByItemDesignId(itemDesignId);

    /// <summary>The design of one of the player's crew members or rooms.</summary>
    public virtual CharacterDesign? DesignOfCharacter(int characterId) =>
        Ship?.GetCharacterbyCharacterId(characterId)?.CharacterDesign;
    public virtual RoomDesign? DesignOfRoom(int roomId) => Ship?.GetRoomByRoomId(roomId)?.RoomDesign;

    /// <summary>Whether the achievement's goal was reached, or its reward collected.</summary>
    public virtual bool HasEarned(int achievementDesignId) =>
        Designs.Find<QVAchievement>(achievementDesignId) is { } earned && (earned.Collected || earned.IsReached);

    /// <summary>Whether the player and the player's ship meet a requirement text.</summary>
    public virtual bool Meets(string? requirement) => ExpressionHelper.EvaluateExpression(Ship, User, requirement);
}
