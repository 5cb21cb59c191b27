using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Takes a skin that the player has unlocked.</summary>
    public void ParseUserSkin(string xml) => Later.Answer();

    public static SkinSet? GetSkinSetById(int id) => DesignTables.SkinSets.Find(id);

    /// <summary>Skins without a name only replace pictures: nobody chooses them.</summary>
    public static Skin? GetSkinBySkinId(int id) => DesignTables.SkinDesigns.Find(id) is { } skin && !string.IsNullOrWhiteSpace(skin.SkinName) ? skin : null;
    public static List<Skin> GetAllSkinsBySkinSetId(int id) => [.. DesignTables.SkinDesigns.All.Where(s => s.SkinSetId == id)];
}
