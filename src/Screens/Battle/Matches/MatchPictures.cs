using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The image files that a battle needs, so that nothing is missing when it begins.</summary>
internal static class MatchPictures
{
    public static HashSet<int> Of(QVBattle battle)
    {
        var files = new HashSet<int>();
        Add(files, battle.AttackingQVShip);
        Add(files, battle.DefendingQVShip);
        AssetDownloadHelper.ExtractFileIds(files, battle.Background);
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
            if (room.CurrentSkin is { } skin) AssetDownloadHelper.ExtractFileIds(files, skin);
        }
        foreach (var member in ship.Characters) AssetDownloadHelper.ExtractFileIds(files, member.CharacterDesign);
        foreach (var item in ship.Items) AssetDownloadHelper.ExtractFileIds(files, item.ItemDesign);
    }
}
