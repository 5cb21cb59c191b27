using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What records ask about the player who looks at them: the one who is logged in; on a server the one who asks.</summary>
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

    /// <summary>0 for none.</summary>
    public virtual int AllianceId => User?.AllianceId ?? 0;
    public virtual int ShipLevel => Ship?.ShipDesign?.ShipLevel ?? 0;
    public virtual int DailyChallengeWinStreak => User?.DailyChallengeWinStreak ?? 0;

    /// <summary>Logged in to the fleet's starbase in place of the own ship.</summary>
    public virtual bool IsAtStarbase => UserManager.stationLogin;

    /// <summary>What the server has set for everybody.</summary>
    public virtual Setting Settings => SettingsManager.Instance.settings;

    /// <summary>Days for which a task can still be collected after its end; a setting of the server.</summary>
    public virtual int TaskGracePeriod => SettingsManager.HasInstance ? SettingsManager.Instance.settings.GracePeriod : 0;

    /// <summary>The season that runs now; of several the one that began first.</summary>
    public virtual SeasonDesign? ActiveSeason
    {
        get
        {
            var now = Clock.Current.Utc;
            return Designs.All<SeasonDesign>().Where(s => s.FromDate < now && s.EndDate > now).MinBy(static s => s.FromDate);
        }
    }

    /// <summary>Of the season that runs: until the server tells of the new one, the game still holds the old one's.</summary>
    public int SeasonPoints => User?.UserSeason is { } own && own.SeasonDesignId == ActiveSeason?.SeasonDesignId ? own.Points : 0;

    /// <summary>0 to 100, as it is now. Who comes with a starbase knows every star.</summary>
    public virtual double ExploredPercentage(int starSystemId) => IsAtStarbase ? 100 : Ship?.ExploredPercentage(starSystemId) ?? 0;

    /// <summary>Whether a set of skins is the player's.</summary>
    public virtual bool HasSkin(int skinSetId) => UserManager.HasInstance && UserManager.Instance.UserHasUnlockedSkin(Id, skinSetId);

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

    /// <summary>What one of the player's crew members or rooms is.</summary>
    public virtual CharacterDesign? DesignOfCharacter(int characterId) => Ship?.GetCharacterbyCharacterId(characterId)?.CharacterDesign;
    public virtual RoomDesign? DesignOfRoom(int roomId) => Ship?.GetRoomByRoomId(roomId)?.RoomDesign;

    /// <summary>The achievement's goal was reached, or its reward collected.</summary>
    public virtual bool HasEarned(int achievementDesignId) => Designs.Find<QVAchievement>(achievementDesignId) is { } earned && (earned.Collected || earned.IsReached);

    /// <summary>Whether the player and the player's ship meet a requirement text.</summary>
    public virtual bool Meets(string? requirement) => ExpressionHelper.EvaluateExpression(Ship, User, requirement);
}
