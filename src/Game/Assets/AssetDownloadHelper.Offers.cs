using System.Globalization;

namespace Quorvane.Game;

/// <summary>What is offered, won or followed: skins, rewards, promotions, seasons, challenges.</summary>
public static partial class AssetDownloadHelper
{
    public static void ExtractFileIds(HashSet<int> ids, SkinSet? set) => ExtractFileIds(ids, set?.Sprite);

    public static void ExtractFileIds(HashSet<int> ids, Skin? skin)
    {
        if (skin == null) return;
        AddSprites(ids, skin.SpriteId);
        ExtractFileIds(ids, skin.Animation);
        if (skin.SkinDesignMetadata is { } metadata)
        {
            AddSprites(ids, metadata.LiftOverrideSpriteId, metadata.CustomEngineTrailSpriteId,
                metadata.CustomShieldActiveSpriteId, metadata.CustomShieldHitSpriteId);
            ExtractFileIds(ids, metadata.VolleyAnimation);
            ExtractFileIds(ids, metadata.VolleyLaunchAnimation);
        }
        ExtractFileIds(ids, skin.SkinSet);
    }

    public static void ExtractFileIds(HashSet<int> ids, RewardDesign? reward)
    {
        if (reward == null) return;
        ExtractFileIds(ids, RewardText.Read(reward.ArgumentString));
        AddSprites(ids, reward.BackgroundSpriteId, reward.SpriteId, reward.Metadata?.RewardForegroundSpriteId ?? 0,
            reward.Metadata?.CustomQuantitySpriteId ?? 0);
    }

    public static void ExtractFileIds(HashSet<int> ids, DivisionDesign? division)
    {
        if (division == null) return;
        foreach (var part in division.RewardStrings.Split(',')) ExtractFileIds(ids, RewardText.Read(part));
        AddSprites(ids, [division.BackgroundSpriteId, division.LogoSpriteId, .. Numbers(division.BannerSpriteIds)]);
    }

    public static void ExtractFileIds(HashSet<int> ids, QVPromotionDesign? promotion)
    {
        if (promotion == null) return;
        AddSprites(ids, promotion.IconSpriteId, promotion.SpriteId, promotion.BackgroundSpriteId,
            promotion.ButtonSpriteId, promotion.TitleSpriteId, promotion.BonusFrameSpriteId,
            promotion.PurchaseSpriteId);
        ExtractFileIds(ids, promotion.Rewards);
    }

    public static void ExtractFileIds(HashSet<int> ids, CollectionDesign? collection)
    {
        if (collection == null) return;
        AddSprites(ids, collection.IconSpriteId, collection.SpriteId, collection.AbilityIconSpriteId);
        ExtractFileIds(ids, collection.HaloQvAnimation);
        if (collection.EnhancementType == EnhancementType.GainItemSkill)
            ExtractFileIds(ids, Designs.Find<ItemDesign>(collection.Argument), includeContent: true);
        if (collection.EnhancementType == EnhancementType.SpawnCrewSkill)
            ExtractFileIds(ids, Designs.Find<CharacterDesign>(collection.Argument));
    }

    public static void ExtractFileIds(HashSet<int> ids, TaskDesign? task)
    {
        ExtractFileIds(ids, task?.IconSprite);
        ExtractFileIds(ids, task?.RewardItems);
    }

    public static void ExtractFileIds(HashSet<int> ids, ChallengeDesign? challenge)
    {
        if (challenge == null) return;
        ExtractFileIds(ids, challenge.PosterSprite);
        ExtractFileIds(ids, challenge.ButtonQVAnimation);
        ExtractFileIds(ids, challenge.Rewards);
        ExtractFileIds(ids, challenge.ChallengeMetadata?.ChallengeSprite);
    }

    public static void ExtractFileIds(HashSet<int> ids, SeasonDesign? season)
    {
        if (season == null) return;
        AddSprites(ids, [.. new[]
        {
            season.SubtitleSpriteId, season.IconSpriteId, season.SeasonSpriteId, season.BackgroundSpriteId,
            season.ButtonSpriteId, season.CloseButtonSpriteId,
            season.TitleSpriteId, season.TextFrameSpriteId, season.BannerSpriteId, season.BannerBackgroundSpriteId,
        }.Select(static id => id ?? 0)]);
        if (season.SeasonDesignMetadata is { } metadata)
            AddSprites(ids, metadata.BackgroundSpriteId, metadata.CoreBackgroundSpriteId,
                metadata.LargeFloatingSpriteId, metadata.MediumFloatingSpriteId, metadata.SmallFloatingSpriteId);
        foreach (var reward in Designs.All<RewardDesign>()
                .Where(reward => reward.SeasonDesignId == season.SeasonDesignId))
            ExtractFileIds(ids, reward);
        ExtractFileIds(ids, season.Rewards);
    }

    private static IEnumerable<int> Numbers(string text) =>
        text.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static part => int.Parse(part, CultureInfo.InvariantCulture));
}
