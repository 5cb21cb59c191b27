namespace Quorvane.Game;

public partial class QVUser
{
    private const string NoPicture = "ProfileDefault";

    private static readonly string[] Heads = ["pilot", "medic", "engineer", "gardener", "scientist", "cadet"];

    /// <summary>The player's picture, the captain's, or one of six heads, so that players can be told apart.</summary>
    public SpriteDesign? Face =>
        (IconSprite is { SpriteKey: not NoPicture } own ? own : null) ?? CaptainCharacterDesign?.ProfileSprite ?? HeadOf(Id);

    /// <summary>Until the player has chosen one.</summary>
    public string ShownName => Name.Length > 0 ? Name : "Captain".Translate();

    /// <summary>Some of the world's captains have less than none, so that no search finds them.</summary>
    public int ShownTrophy => Math.Max(0, Trophy);

    public static SpriteDesign? HeadOf(int userId) => SpriteDesign.ByKey($"crew.{Heads[Math.Abs(userId) % Heads.Length]}.portrait");
}
