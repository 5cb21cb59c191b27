namespace Quorvane.Game;

/// <summary>Reads texts of rewards and costs, and names what is in them.</summary>
public partial class SharedManager
{
    /// <summary>
    /// The entries of a reward or cost text, without the achievements that the player has already earned.
    /// </summary>
    public static QVResourceGroup[] ParseRewardStrings(string? theString, bool includeZero = false,
        char separator = '|') =>
            [.. ReadRewards(theString, includeZero, separator).NotYetEarned()];

    /// <summary>All entries. Records use this one, since they are often read before the player is known.</summary>
    internal static QVResourceGroup[] ReadRewards(string? theString, bool includeZero = false, char separator = '|') =>
        string.IsNullOrWhiteSpace(theString)
            ? []
            : [.. theString.Split(separator).Select(Read).Where(entry => includeZero || entry.quantity != 0)];

    /// <summary>The name of a kind of resource, or with an id the name of that design.</summary>
    public static string GetNameForCurrencyTypeAndId(CurrencyType currencyType, int resourceId) => currencyType switch
    {
        CurrencyType.Item =>
            NameOf(resourceId, "Items", "Unknown Item", Designs.Find<ItemDesign>(resourceId)?.ItemDesignName),
        CurrencyType.Character =>
            NameOf(resourceId, "Crews", "Unknown Crew", Designs.Find<CharacterDesign>(resourceId)?.CharacterDesignName),
        CurrencyType.Room =>
            NameOf(resourceId, "Rooms", "Unknown Room", Designs.Find<RoomDesign>(resourceId)?.RoomName),
        CurrencyType.Research => NameOf(resourceId, "Researches", "Unknown Research",
            Designs.Find<ResearchDesign>(resourceId)?.ResearchName),
        CurrencyType.Situation => NameOf(resourceId, "Situations", "Unknown Situation",
            Designs.Find<SituationDesign>(resourceId)?.SituationName),
        CurrencyType.CharacterId =>
            CurrentPlayer.Instance.DesignOfCharacter(resourceId)?.CharacterDesignName ?? "Unknown Crew".Translate(),
        CurrencyType.RoomId => CurrentPlayer.Instance.DesignOfRoom(resourceId)?.RoomName ?? "Unknown Room".Translate(),
        CurrencyType.Skin or CurrencyType.Achievement => "",
        _ => CurrencyInfo.Of(currencyType).Name.Translate(),
    };

    private static string NameOf(int id, string all, string unknown, string? name) =>
        id == 0 ? all.Translate() : name ?? unknown.Translate();

    private static QVResourceGroup Read(string text)
    {
        var entry = new QVResourceGroup();
        entry.ParseRewardString(text);
        return entry;
    }
}
