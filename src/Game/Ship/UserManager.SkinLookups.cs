namespace Quorvane.Game;

/// <summary>What a skin puts in the place of a design's picture or animation.</summary>
public partial class UserManager
{
    public static List<Skin> GetSkinsOfTypeAndRootId(SkinType type, int refId) =>
        [.. DesignTables.SkinDesigns.All.Where(skin => skin.SkinType == type && skin.ReferenceId == refId)];

    /// <param name="type">The kind of picture; none for any.</param>
    /// <param name="refId">The design that the skin dresses; 0 for any.</param>
    public static Skin? GetSkinBySkinSetIdAndSpriteId(SpriteType type, int skinSetId, int originalSpriteId, int refId, int raceId) =>
        Fitting(skinSetId, refId, raceId).FirstOrDefault(skin => (type == SpriteType.None || skin.SpriteType == (int)type) && skin.OriginalSpriteId == originalSpriteId);

    public static Skin? GetSkinBySkinSetIdAndAnimationId(SpriteType type, int skinSetId, int originalAnimationId, int refId, int raceId) =>
        Fitting(skinSetId, refId, raceId).FirstOrDefault(skin => skin.SpriteType == (int)type && skin.OriginalAnimationId == originalAnimationId);

    private static IEnumerable<Skin> Fitting(int skinSetId, int refId, int raceId) => skinSetId == 0 || Configuration.BattleVerificationMode ? [] : DesignTables.SkinDesigns.All
        .Where(skin => skin.SkinSetId == skinSetId && (refId == 0 || skin.ReferenceId == refId) && ((skin.RaceId ?? 0) == 0 || skin.RaceId == raceId));
}
