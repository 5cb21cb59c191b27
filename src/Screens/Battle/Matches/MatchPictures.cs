/*
 * Gathers the ids of the image files behind a battle or a single ship, so that
 * MatchmakingController can download them before the ship's view is built. Both public methods
 * begin with an empty set and hand it to the private ones, which walk a ship's design, rooms, crew
 * and items and, from rooms and items, go on to the skins. AssetDownloadHelper.ExtractFileIds adds
 * to that same set throughout, so a file that both ships use is counted once.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The image files that a battle needs, so that nothing is missing when it begins.</summary>
internal static class MatchPictures
{
    public static HashSet<int> Of(QVBattle battle)
    {
        var files = new HashSet<int>();
        // A challenge or an ordinary match has no mission step, so this may be null, and the lines
        // that read from it use ?. for that reason.
        var step = BattleManager.Instance.missionEvent;
        Add(files, battle.AttackingQVShip);
        Add(files, battle.DefendingQVShip);
        AssetDownloadHelper.ExtractFileIds(files, Designs.Find<ShipDesign>(battle.StationShipDesignId)?.ExteriorSprite);
        AssetDownloadHelper.ExtractFileIds(files, SharedManager.ParseRewardStrings(step?.RewardString));
        AssetDownloadHelper.ExtractFileIds(files, step?.StartAnimation);
        AssetDownloadHelper.ExtractFileIds(files, step?.EndAnimation);
        AssetDownloadHelper.ExtractFileIds(files, battle.Background);
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.BattleScene);
        return files;
    }

    public static HashSet<int> Of(QVShip ship)
    {
        var files = new HashSet<int>();
        Add(files, ship);
        return files;
    }

    private static void Add(HashSet<int> files, QVShip? ship)
    {
        if (ship == null) return;
        AssetDownloadHelper.ExtractFileIds(files, ship.ShipDesign);
        AssetDownloadHelper.ExtractFileIds(files, ship.AllianceSprite);
        foreach (var room in ship.Rooms)
        {
            AssetDownloadHelper.ExtractFileIds(files, room.RoomDesign);
            Add(files, room.CurrentSkin);
        }
        foreach (var member in ship.Characters) AssetDownloadHelper.ExtractFileIds(files, member.CharacterDesign);
        foreach (var item in ship.Items)
        {
            AssetDownloadHelper.ExtractFileIds(files, item.ItemDesign, includeContent: true);
            Add(files, item.Skin);
        }
    }

    /// <summary>The whole set: shots and craft wear it, too.</summary>
    private static void Add(HashSet<int> files, Skin? skin)
    {
        // A room or item without a skin is looked up as set 0.
        foreach (var part in UserManager.GetAllSkinsBySkinSetId(skin?.SkinSetId ?? 0))
            AssetDownloadHelper.ExtractFileIds(files, part);
    }
}
