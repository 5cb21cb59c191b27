namespace Quorvane.Game;

/// <summary>
/// Which files a design needs to be seen and heard. Each call adds to the caller's set; what is missing adds nothing.
/// </summary>
public static partial class AssetDownloadHelper
{
    public static void ExtractFileIds(HashSet<int> ids, SpriteDesign? sprite) =>
        AddFiles(ids, sprite?.ImageFileId ?? 0);

    public static void ExtractFileIds(HashSet<int> ids, QVAnimation? animation)
    {
        foreach (var sprite in animation?.AnimationSprites ?? []) ExtractFileIds(ids, sprite);
    }

    public static void ExtractFileIds(HashSet<int> ids, FileDownloadCategory category) =>
        ids.UnionWith(
            DesignTables.Files.All.Where(file => file.FileDownloadCategory == category).Select(static file => file.Id));

    public static void ExtractFileIds(HashSet<int> ids, Setting? setting)
    {
        if (setting == null) return;
        AddSprites(ids, [
            setting.TournamentSpriteId, setting.LeftLoadingSpriteId, setting.LoadingShipSpriteId,
            setting.LoadingSubtitleSpriteId, setting.LoadingTitleSpriteId,
            setting.RightLoadingSpriteId, setting.MerchantShipExteriorSpriteId, setting.MerchantShipInteriorSpriteId,
            .. setting.AllianceBadgeSpriteIds
        ]);
    }

    public static void ExtractFileIds(HashSet<int> ids, QVBackground? background)
    {
        if (background == null) return;
        AddSprites(ids, [
            background.BackgroundSpriteId, .. background.FarObjectSpriteIds, .. background.MediumObjectSpriteIds,
            .. background.CloseObjectSpriteIds, background.HazardIconSpriteId, background.HazardEffectSpriteId]);
        ExtractFileIds(ids, background.OrbitAnimation);
    }

    public static void ExtractFileIds(HashSet<int> ids, ShipDesign? ship)
    {
        if (ship == null) return;
        AddSprites(ids, ship.DoorFrameLeftSpriteId, ship.DoorFrameRightSpriteId, ship.ExteriorSpriteId,
            ship.InteriorSpriteId, ship.LiftSpriteId, ship.LogoSpriteId,
            ship.RoomFrameSpriteId, ship.ThrustParticleSpriteId, ship.MiniShipSpriteId);
        ExtractFileIds(ids, Designs.Find<QVAnimation>(ship.ThrustLineAnimationId));
    }

    public static void ExtractFileIds(HashSet<int> ids, QVLeague? league)
    {
        if (league != null) AddSprites(ids, league.LargeLogoSpriteId, league.LogoSpriteId, league.BackgroundSpriteId);
    }

    public static void ExtractFileIds(HashSet<int> ids, NewsDesign? news) => ExtractFileIds(ids, news?.Sprite);
    public static void ExtractFileIds(HashSet<int> ids, SituationDesign? situation) =>
        ExtractFileIds(ids, situation?.IconSprite);

    public static void ExtractFileIds(HashSet<int> ids, PlanetDesign? planet)
    {
        if (planet != null) AddSprites(ids, planet.SpriteId, planet.IconSpriteId);
    }

    public static void ExtractFileIds(HashSet<int> ids, QVSystemMarker? marker)
    {
        if (marker == null) return;
        ExtractFileIds(ids, marker.IconSprite);
        AddSprites(ids, marker.Metadata.BackgroundSpriteId, marker.Metadata.TitleImageSpriteId,
            marker.Metadata.NPCSpriteId);
        ExtractFileIds(ids, SharedManager.ParseRewardStrings(marker.CostString)
            .Concat(SharedManager.ParseRewardStrings(marker.RewardString)));
    }

    public static void ExtractFileIds(HashSet<int> ids, MissionDesign? mission)
    {
        if (mission != null)
            AddSprites(ids, mission.BackgroundSpriteId, mission.Metadata?.SurpriseBackgroundSpriteId ?? 0);
    }

    private static void AddSprites(HashSet<int> ids, params ReadOnlySpan<int> sprites)
    {
        foreach (var id in sprites) ExtractFileIds(ids, Designs.Find<SpriteDesign>(id));
    }

    private static void AddFiles(HashSet<int> ids, params ReadOnlySpan<int> files)
    {
        foreach (var id in files)
        {
            if (id != 0) ids.Add(id);
        }
    }
}
