namespace Quorvane.Game;

/// <summary>Other looks for things, and which of them a player owns.</summary>
public partial class UserManager
{
    public static List<Skin> GetSkinDesigns() => [.. Designs.All<Skin>()];
    public static List<SkinSet> GetSkinSets() => [.. Designs.All<SkinSet>()];
    public static SkinSet? GetSkinSetById(int id) => Designs.Find<SkinSet>(id);

    /// <summary>Skins without a name only replace pictures, and can't be chosen.</summary>
    public static Skin? GetSkinBySkinId(int id) => Designs.Find<Skin>(id) is { } skin && HasName(skin) ? skin : null;
    public static List<Skin> GetAllSkinsBySkinSetId(int id) =>
        id == 0 ? [] : [.. Designs.All<Skin>().Where(skin => skin.SkinSetId == id)];
    public static List<Skin> GetSkinsOfTypeAndRootId(SkinType type, int refId) =>
        [.. Designs.All<Skin>().Where(skin => skin.SkinType == type && skin.ReferenceId == refId)];

    /// <summary>The skin of a set that replaces a picture. The type None finds skins of all types.</summary>
    public static Skin? GetSkinBySkinSetIdAndSpriteId(SpriteType type, int skinSetId, int originalSpriteId, int refId,
        int raceId) =>
            Replacement(skinSetId, refId, raceId, skin => (type == SpriteType.None || skin.SpriteType == (int)type)
                && skin.OriginalSpriteId == originalSpriteId);

    /// <summary>The skin of a set that replaces an animation, among those that have no type.</summary>
    public static Skin? GetSkinBySkinSetIdAndAnimationId(int skinSetId, int originalAnimationId, int refId,
        int raceId) =>
            GetSkinBySkinSetIdAndAnimationId(SpriteType.None, skinSetId, originalAnimationId, refId, raceId);

    public static Skin? GetSkinBySkinSetIdAndAnimationId(SpriteType type, int skinSetId, int originalAnimationId,
        int refId, int raceId) =>
            Replacement(skinSetId, refId, raceId,
                skin => skin.SpriteType == (int)type && skin.OriginalAnimationId == originalAnimationId);

    /// <summary>A battle that is being verified shows no skins.</summary>
    private static Skin? Replacement(int skinSetId, int refId, int raceId, Predicate<Skin> fits)
    {
        if (skinSetId == 0 || Configuration.BattleVerificationMode) return null;
        return Designs.All<Skin>().FirstOrDefault(skin => skin.SkinSetId == skinSetId && IsMeant(skin) && fits(skin));
        bool IsMeant(Skin skin) =>
            (refId == 0 || skin.ReferenceId == refId) && (skin.RaceId is null or 0 || skin.RaceId == raceId);
    }

    private static bool HasName(Skin skin) => !string.IsNullOrWhiteSpace(skin.SkinName);
}
