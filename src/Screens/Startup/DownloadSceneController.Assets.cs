/*
 * Works out which asset files the first scenes need and has them downloaded as the last step
 * before the game opens. DownloadAssetFiles gets the ids from RequiredFiles, starts the download
 * and answers through done, whose success decides whether loading goes on. RequiredFiles reads the
 * settings, the design tables and the player's ship, so it must run after the steps that load
 * them. Offer adds the files of a limited offer or a sale, whose type says which table its id
 * belongs to.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class DownloadSceneController
{
    private const int ParallelDownloads = 20;
    private const int Starbase = 77;

    /// <summary>
    /// Fetches what the first scenes show. If a file or two are lost, that is reported, and loading goes on.
    /// </summary>
    private void DownloadAssetFiles(SimpleManager.DownloadDelegate done)
    {
        // Both callbacks share these two: the first notes each failure as it is reported, the
        // second reads them when the download ends. Only the last error message is kept.
        var lost = new List<int>();
        var error = "";
        var required = RequiredFiles();
        AlertController.StartAssetDownload(required, ParallelDownloads,
            new DownloadAssetsCompletionHandler(Object, (_, _, id, success, _, _, message) =>
            {
                if (success) return;
                lost.Add(id);
                error = message;
            }), success =>
        {
            // Empty when nothing failed. If files 12 and 40 failed, the text names (12, 40) and
            // ends with the message of the later failure.
            var failures = lost.Count == 0
                ? ""
                : "Failed to download asset file {0} from server.".Filled($"({string.Join(", ", lost)})")
                    + "\n\nError: " + error;
            if (!success) SharedManager.ClearPlayerPrefVersionNumbers();
            // A failed download raises no alert here, because the step's own failure handler shows
            // the text passed to done. After a success with losses this alert is the only report,
            // and done is called without waiting for it to be closed.
            if (success && lost.Count > 0) AlertController.ShowAlert("Oops".Translate(), failures);
            done(failures, success);
        }, showBlackOverlay: false);
    }

    /// <summary>
    /// A set, since a file may belong to several designs. Ids can be added freely: the download
    /// panel drops 0, ids without a file and files already on the device.
    /// </summary>
    private static HashSet<int> RequiredFiles()
    {
        var ids = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(ids, Settings.settings);
        var today = Settings.liveOps;
        var level = 0;
        // A new player who is going to see the intro skips the ship steps, and so can arrive here
        // without a ship.
        if (ShipManager.Instance.PlayerShip is { } ship)
        {
            level = ship.ShipDesign?.ShipLevel ?? 0;
            AssetDownloadHelper.ExtractFileIds(ids, SceneViewManager.Instance.Choose(BackgroundType.Main));
            AssetDownloadHelper.ExtractFileIds(ids, SceneViewManager.OpenSpace);
            AssetDownloadHelper.ExtractFileIds(ids, ship.ShipDesign);
            AssetDownloadHelper.ExtractFileIds(ids, ship.AllianceSprite);
            AssetDownloadHelper.ExtractFileIds(ids, FileDownloadCategory.MainScene);
            foreach (var member in ship.Characters) AssetDownloadHelper.ExtractFileIds(ids, member.CharacterDesign);
            foreach (var item in ship.Items)
                AssetDownloadHelper.ExtractFileIds(ids, item.ItemDesign, includeContent: true);
            foreach (var situation in SituationManager.Instance.GetActiveSituations())
                AssetDownloadHelper.ExtractFileIds(ids, situation.SituationDesign);
            var worn = ship.Rooms.Select(static room => room.CurrentSkin)
                .Concat(ship.Items.OfType<QVItem>().Select(static item => Designs.Find<Skin>(item.SkinId)));
            // Takes whole sets, not just the skins in use. Two rooms with skins of set 5 lead to
            // one look-up for that set. Rooms and items without a skin are null in the list, and
            // OfType drops them.
            foreach (var skin in worn.OfType<Skin>().Select(static skin => skin.SkinSetId).Distinct()
                    .SelectMany(UserManager.GetAllSkinsBySkinSetId))
                AssetDownloadHelper.ExtractFileIds(ids, skin);
            foreach (var offer in PromotionManager.Instance.GetAllValidPromotions())
                AssetDownloadHelper.ExtractFileIds(ids, offer);
        }
        else
        {
            // The intro shows captains and first ships.
            foreach (var captain in DesignTables.CharacterDesigns.All.Where(static crew => crew.IsCaptain))
                AssetDownloadHelper.ExtractFileIds(ids, captain.ProfileSprite);
            foreach (var first in DesignTables.ShipDesigns.All.Where(static design => design.ShipLevel == 1))
                AssetDownloadHelper.ExtractFileIds(ids, first);
        }
        AssetDownloadHelper.ExtractFileIds(ids, DesignTables.ShipDesigns.Find(Starbase));
        // With a ship of level 3, this takes rooms open to ships up to level 3, and also a level 1
        // room that needs level 8. Without a ship the level is still 0.
        foreach (var room in DesignTables.RoomDesigns.All.Where(room => room.Level == 1 || room.MinShipLevel <= level))
            AssetDownloadHelper.ExtractFileIds(ids, room);
        foreach (var missile in DesignTables.MissileDesigns.All) AssetDownloadHelper.ExtractFileIds(ids, missile);
        foreach (var collection in DesignTables.CollectionDesigns.All)
            AssetDownloadHelper.ExtractFileIds(ids, collection);
        foreach (var draw in DesignTables.DrawDesigns.All) AssetDownloadHelper.ExtractFileIds(ids, draw.DrawSprite);
        foreach (var achievement in DesignTables.AchievementDesigns.All)
            AssetDownloadHelper.ExtractFileIds(ids, achievement.Sprite);
        foreach (var star in DesignTables.StarSystems.All) AssetDownloadHelper.ExtractFileIds(ids, star.IconSprite);
        foreach (var news in DesignTables.NewsDesigns.All) AssetDownloadHelper.ExtractFileIds(ids, news);
        foreach (var task in DesignTables.TaskDesigns.All) AssetDownloadHelper.ExtractFileIds(ids, task);
        foreach (var league in DesignTables.Leagues.All) AssetDownloadHelper.ExtractFileIds(ids, league);
        // Challenges that are over are left out; those still to begin are kept, as only the end is
        // tested.
        foreach (var challenge in DesignTables.ChallengeDesigns.All.Where(static challenge =>
                challenge.EndDate > SharedManager.CurrentTime()))
            AssetDownloadHelper.ExtractFileIds(ids, challenge);

        AssetDownloadHelper.ExtractFileIds(ids, DesignTables.Sprites.Find(today.NewsSpriteId));
        AssetDownloadHelper.ExtractFileIds(ids, SharedManager.ParseRewardStrings(today.CargoItemsString));
        foreach (var daily in DailyItems.Of(today)) AssetDownloadHelper.ExtractFileIds(ids, daily.Design);
        foreach (var crew in (int[])[today.CommonCrewId, today.HeroCrewId])
            AssetDownloadHelper.ExtractFileIds(ids, DesignTables.CharacterDesigns.Find(crew));
        Offer(ids, today.LimitedCatalogType, today.LimitedCatalogArgument);
        Offer(ids, today.SaleType, today.SaleArgument);
        AssetDownloadHelper.ExtractFileIds(ids, AnimationManager.Instance.GetAnimationByKey("LoadingAnimation"));
        AssetDownloadHelper.ExtractFileIds(ids, CurrentPlayer.Instance.ActiveSeason);
        AssetDownloadHelper.ExtractFileIds(ids, FileDownloadCategory.NewGame);
        return ids;
    }

    /// <summary>
    /// Sale types other than these three add no files.
    /// </summary>
    private static void Offer(HashSet<int> ids, SaleType type, int id)
    {
        switch (type)
        {
            case SaleType.Character:
                AssetDownloadHelper.ExtractFileIds(ids, DesignTables.CharacterDesigns.Find(id));
                break;
            case SaleType.Room: AssetDownloadHelper.ExtractFileIds(ids, DesignTables.RoomDesigns.Find(id)); break;
            case SaleType.Item: AssetDownloadHelper.ExtractFileIds(ids, DesignTables.ItemDesigns.Find(id)); break;
        }
    }
}
