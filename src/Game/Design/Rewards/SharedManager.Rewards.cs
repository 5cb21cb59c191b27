namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>The entries of a reward or cost text, without the achievements that the player has earned already.</summary>
    public static QVResourceGroup[] ParseRewardStrings(string? theString, bool includeZero = false, char separator = '|') =>
        [.. ReadRewards(theString, includeZero, separator).NotYetEarned()];

    /// <summary>All entries, for records, which are often read before the player is known.</summary>
    internal static QVResourceGroup[] ReadRewards(string? theString, bool includeZero = false, char separator = '|') =>
        string.IsNullOrWhiteSpace(theString) ? [] : [.. theString.Split(separator).Select(Read).Where(entry => includeZero || entry.quantity != 0)];

    /// <summary>What a kind of resource is called; with an id, what that one is called.</summary>
    public static string GetNameForCurrencyTypeAndId(CurrencyType currencyType, int resourceId) => currencyType switch
    {
        CurrencyType.Gas => "Gas".Translate(),
        CurrencyType.Mineral => "Minerals".Translate(),
        CurrencyType.Vorazir => "Vorazir".Translate(),
        CurrencyType.Supply => "Supplies".Translate(),
        CurrencyType.Points or CurrencyType.PurchasePoints => "Reward Points".Translate(),
        CurrencyType.Score => "Score".Translate(),
        CurrencyType.XP => "Xp".Translate(),
        CurrencyType.PassPoints => "Season Points".Translate(),
        CurrencyType.Item => NameOf(resourceId, "Items", "Unknown Item", Designs.Find<ItemDesign>(resourceId)?.ItemDesignName),
        CurrencyType.Character => NameOf(resourceId, "Crews", "Unknown Crew", Designs.Find<CharacterDesign>(resourceId)?.CharacterDesignName),
        CurrencyType.Room => NameOf(resourceId, "Rooms", "Unknown Room", Designs.Find<RoomDesign>(resourceId)?.RoomName),
        CurrencyType.Research => NameOf(resourceId, "Researches", "Unknown Research", Designs.Find<ResearchDesign>(resourceId)?.ResearchName),
        CurrencyType.Situation => NameOf(resourceId, "Situations", "Unknown Situation", Designs.Find<SituationDesign>(resourceId)?.SituationName),
        CurrencyType.CharacterId => CurrentPlayer.Instance.DesignOfCharacter(resourceId)?.CharacterDesignName ?? "Unknown Crew".Translate(),
        CurrencyType.RoomId => CurrentPlayer.Instance.DesignOfRoom(resourceId)?.RoomName ?? "Unknown Room".Translate(),
        _ => "",
    };

    private static string NameOf(int id, string all, string unknown, string? name) => id == 0 ? all.Translate() : name ?? unknown.Translate();

    private static QVResourceGroup Read(string text)
    {
        var entry = new QVResourceGroup();
        entry.ParseRewardString(text);
        return entry;
    }
}
