using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Finds the game's flip-books and plays them on scene objects, on a canvas and in the world alike.</summary>
public partial class AnimationManager : SingletonManager<AnimationManager>
{
    private readonly Dictionary<string, QVAnimation> byKey = [];
    private IReadOnlyList<QVAnimation>? table;

    public static QVAnimation? GetAnimationByID(int id) => DesignTables.Animations.Find(id);

    /// <summary>Never null: an unknown key gets a picture that shows it.</summary>
    public QVAnimation GetAnimationByKey(string key)
    {
        if (!ReferenceEquals(table, DesignTables.Animations.All))
        {
            table = DesignTables.Animations.All;
            byKey.Clear();
            foreach (var animation in table) byKey[animation.Key] = animation;
        }
        return byKey.GetValueOrDefault(key) ?? new QVAnimation
        {
            // Above all ids of the table.
            AnimationId = Random.Shared.Next(9000000, 9999999), AnimationSpriteIds = [Unknown.SpriteId]
        };
    }

    /// <summary>Whether it is one of the sparks that a battle shows often. Not used by the game.</summary>
    public static bool CanBeRecycle(QVAnimation animation) => animation.Key is "FireSpot01" or "FireSpot02";

    /// <summary>
    /// Makes an object from a template and plays the animation on it; an empty object when one of them is missing.
    /// </summary>
    public static SceneObject CreateAnimationObject(QVAnimation? animation, string templatePath, Vector3 position,
        SceneObject? layer, bool loop = false,
        bool destroyAtEnd = true, Action? endAction = null, float scale = 1, bool nativeSize = true,
        bool shouldPlay = true)
    {
        if (animation == null || Templates.Current.Find(templatePath) is not { } template)
            return new SceneObject("Animation", layer);
        var thing = template.Make(layer);
        thing.Name = animation.Key;
        thing.Position = position;
        thing.LocalScale = new Vector3(scale, scale, 1);
        var player = AddAnimationToObject(thing, animation, nativeSize);
        player.Loops = loop;
        player.Ended.Add(player, () =>
        {
            endAction?.Invoke();
            if (destroyAtEnd) thing.Destroy();
        });
        if (!shouldPlay) player.Stop();
        return thing;
    }

    /// <summary>Plays the animation on an object that is there; its player is used again.</summary>
    public static FrameAnimation AddAnimationToObject(SceneObject thing, QVAnimation? animation,
        bool nativeSize = false, ImageKind imageType = ImageKind.Simple, float repeatDelay = 0)
    {
        if (thing.Get<Image>() is { } image)
        {
            image.Kind = imageType;
            image.KeepsAspect = !nativeSize;
            image.Sprite = animation?.AnimationSprites.FirstOrDefault()?.EngineSprite ?? QVAnimation.Blank;
        }
        if (nativeSize && animation?.AnimationSprites.FirstOrDefault() is { } first)
            thing.Size = new Vector2(first.Width, first.Height);
        var player = thing.Get<FrameAnimation>() ?? thing.Add<FrameAnimation>();
        player.RepeatDelay = repeatDelay;
        if (animation == null) player.Frames = [];
        else animation.FillInto(player);
        player.Play();
        return player;
    }
}
