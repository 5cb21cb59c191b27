using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A flip-book of sprites.</summary>
[XmlName("Animation")]
public partial class QVAnimation : QVObject
{
    /// <summary>Shows nothing while it is its turn.</summary>
    internal static readonly Sprite Blank = new();

    private List<SpriteDesign?>? sprites;
    private IEnumerable<SpriteDesign>? table;

    public int AnimationId { get; set; }
    public string Key { get; set; } = "";

    /// <summary>With 0 among them the animation blinks.</summary>
    [XmlName("AnimationSprites")] public List<int> AnimationSpriteIds { get; set; } = [];

    /// <summary>Of one round through all pictures.</summary>
    public int Duration { get; set; }
    [UnknownAs(AnimationEffectType.None)] public AnimationEffectType AnimationEffectType { get; set; }

    /// <summary>In their order; null if the table of sprites has no such id.</summary>
    public IReadOnlyList<SpriteDesign?> AnimationSprites
    {
        get
        {
            if (!ReferenceEquals(table, Designs.All<SpriteDesign>()))
            {
                table = Designs.All<SpriteDesign>();
                sprites = null;
            }
            sprites ??= [.. AnimationSpriteIds.Select(static id => Designs.Find<SpriteDesign>(id))];
            return sprites;
        }
    }

    /// <summary>Durations count in steps of a battle.</summary>
    public float FrameTime =>
        Duration / ((float)BattleFrameController.FRAME_SIZE * Math.Max(1, AnimationSpriteIds.Count));

    /// <summary>Moves the pivot of all pictures.</summary>
    public void UpdateSprites(float pivotX, float pivotY, bool checkUpdate = false)
    {
        foreach (var sprite in AnimationSprites)
        {
            if (checkUpdate) sprite?.UpdateEngineSpritePivot(pivotX, pivotY);
            else sprite?.SetEngineSprite(pivotX, pivotY);
        }
    }

    /// <summary>Keeps the animation's pictures in memory when scenes change.</summary>
    public void PersistAllSprites()
    {
        foreach (var sprite in AnimationSprites)
        {
            if (sprite?.ImageQvFile is { } file) file.ShouldPersistTextureData = true;
        }
    }

    internal void FillInto(FrameAnimation player)
    {
        player.Frames = [.. AnimationSprites.Select(static sprite => sprite == null ? Blank : sprite.EngineSprite)
            .OfType<Sprite>()];
        // Pictures that aren't on the device yet don't make the animation shorter: the others stay longer.
        player.FrameTime = FrameTime * AnimationSpriteIds.Count / Math.Max(1, player.Frames.Count);
    }
}
