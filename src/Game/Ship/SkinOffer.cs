/*
 * Decides which skins go with a room or an item, and whether the player has or may have them.
 * KeysOf lists the ids of the thing's design and of the earlier ones behind it; Offered collects
 * the skins for those ids and filters them. Fits tests a single skin against the same ids and the
 * race, but not its name, sprite or requirement.
 */
namespace Quorvane.Game;

/// <summary>Which skins a player is offered for a thing. Game and server both ask here.</summary>
public static class SkinOffer
{
    /// <summary>One of each set; the skin for the thing itself comes before those for what it was built from.</summary>
    public static List<Skin> For(QVRoom room) => Offered(SkinType.RoomSkin, KeysOf(room));
    public static List<Skin> For(QVItem item) =>
        item.ItemDesign is { } design ? Offered(KindOf(design.ItemType), KeysOf(design)) : [];

    public static bool Fits(QVRoom room, Skin skin) =>
        skin.SkinType == SkinType.RoomSkin && KeysOf(room).Contains(skin.ReferenceId) && FitsRace(skin);
    public static bool Fits(QVItem item, Skin skin) => item.ItemDesign is { } design
        && skin.SkinType == KindOf(design.ItemType) && KeysOf(design).Contains(skin.ReferenceId) && FitsRace(skin);

    /// <summary>
    /// Has to agree with KeyOf: a MissileSkin, for instance, is looked up by MissileDesignId, so a
    /// new case here needs its id there.
    /// </summary>
    public static SkinType KindOf(ItemType type) => type switch
    {
        ItemType.Missile => SkinType.MissileSkin,
        ItemType.Craft => SkinType.CraftSkin,
        ItemType.Android => SkinType.AndroidSkin,
        _ => SkinType.ItemSkin,
    };

    /// <summary>The id that skins refer to.</summary>
    public static int KeyOf(ItemDesign design) => design.ItemType switch
    {
        ItemType.Missile => design.MissileDesignId,
        ItemType.Craft => design.CraftDesignId,
        ItemType.Android => design.CharacterDesignId,
        _ => design.ItemDesignId,
    };

    /// <summary>
    /// No skin at all counts as unlocked; without a user, a real skin does not.
    /// </summary>
    public static bool IsUnlocked(Skin? skin) =>
        skin == null || CurrentPlayer.Instance.User?.HasUnlockedSkin(skin.SkinSetId) == true;

    public static bool IsAllowed(Skin skin) => CurrentPlayer.Instance.Meets(skin.SkinSet?.RequirementString ?? "")
        && CurrentPlayer.Instance.Meets(skin.RequirementString ?? "");

    /// <summary>
    /// Filtering comes before DistinctBy, or a rejected skin could use up its set's place. With
    /// keys 30 and 20 and a valid skin of set 5 under both, the one for 30 stays.
    /// </summary>
    private static List<Skin> Offered(SkinType type, IEnumerable<int> keys) =>
        [.. keys.SelectMany(key => UserManager.GetSkinsOfTypeAndRootId(type, key)).Where(IsOffered)
            .DistinctBy(static skin => skin.SkinSetId)];

    private static bool IsOffered(Skin skin)
    {
        if (skin is not { SkinSetId: not 0, SkinSet: not null }) return false;
        if (string.IsNullOrWhiteSpace(skin.SkinName) || !FitsRace(skin)) return false;
        // For a room, the skin of its interior stands for the whole set.
        if (skin.SkinType == SkinType.RoomSkin && skin.SpriteType != (int)SpriteType.Interior) return false;
        if (!skin.HideIfRequirementNotMet) return true;
        // Reached only by skins that hide: owning one is not enough if its requirement is unmet.
        return (IsUnlocked(skin) || skin.CanBePurchased)
            && CurrentPlayer.Instance.Meets(skin.RequirementString ?? "");
    }

    /// <summary>
    /// A race of null or 0 suits everyone; without a ship, a skin bound to a race fits nobody.
    /// </summary>
    private static bool FitsRace(Skin skin) =>
        skin.RaceId is null or 0 || skin.RaceId == CurrentPlayer.Instance.Ship?.ShipDesign?.RaceId;

    private static IEnumerable<int> KeysOf(QVRoom room) => room.RoomDesign is not { } design ? []
        : Chain.From(design, static earlier => earlier.UpgradeFromRoomDesign)
            .Select(static earlier => earlier.RoomDesignId);

    private static IEnumerable<int> KeysOf(ItemDesign design) =>
        Chain.From(design, static earlier => earlier.ParentDesign).Select(KeyOf);
}
