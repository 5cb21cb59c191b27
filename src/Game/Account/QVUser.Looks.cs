namespace Quorvane.Game;

public partial class QVUser
{
    private const string NoPicture = "ProfileDefault";

    private static readonly string[] Heads = ["pilot", "medic", "engineer", "gardener", "scientist", "cadet"];

    /// <summary>The player's picture, the captain's, or one of six heads, so that players can be told apart.</summary>
    public SpriteDesign? Face => ChosenPicture ?? Captain?.ProfileSprite ?? HeadOf(Id);

    private SpriteDesign? ChosenPicture => IconSprite?.SpriteKey == NoPicture ? null : IconSprite;

    /// <summary>The chosen name, or "Captain" until the player has chosen one.</summary>
    public string ShownName => NameOf(Name);

    /// <summary>The trophies as they are shown. Captains of missions have -1, so that no search finds them.</summary>
    public int ShownTrophy => Math.Max(0, Trophy);

    /// <summary>A player without a name yet is called "Captain".</summary>
    public static string NameOf(string name) => name.Length > 0 ? name : "Captain".Translate();

    public static SpriteDesign? HeadOf(int userId) =>
        SpriteDesign.ByKey($"crew.{Heads[Math.Abs(userId) % Heads.Length]}.portrait");
}
