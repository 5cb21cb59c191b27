using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The drawn head, body or legs of a figure, with what is worn
/// on it and held in its hand. It flips between two pictures.
/// </summary>
public sealed partial class CharacterPartObject : Component
{
    /// <summary>A weapon that isn't in use hangs; turning the figure round mirrors it.</summary>
    private const float Hanging = -30;

    private static readonly Vector2 Grip = new(2, 1);

    [LivesWithOwner] private Image? picture;
    private double shownFor;
    private bool showsAction;

    [NotCopied, LivesWithOwner] public CharacterEntity? characterEntity { get; set; }

    /// <summary>Armour may bring a part of its own in place of the design's.</summary>
    [NotCopied] public QVCharacterPart? QVCharacterPart { get; set; }

    /// <summary>Worn gear, and what the hand uses.</summary>
    [NotCopied] public SceneObject? subPart { get; set; }
    [NotCopied] public SceneObject? wieldItem { get; set; }

    /// <summary>Whether the animation shows the second picture at all.</summary>
    public bool active { get; set; }

    /// <summary>Seconds for each picture.</summary>
    public float animTime { get; set; } = CharacterEntity.RestTime;
    public CharacterPartBorderColor borderColor { get; set; }
    public bool IsAnimating { get; private set; }

    public CharacterPartType Type => QVCharacterPart?.CharacterPartType ?? CharacterPartType.Head;
    public Skin? StandardSkin => characterEntity?.Character?.StandardSkins[(int)Type];
    public Skin? ActionSkin => characterEntity?.Character?.ActionSkins[(int)Type];
    public SpriteDesign? StandardSprite => StandardSkin?.Sprite ?? QVCharacterPart?.StandardSprite;
    public SpriteDesign? ActionSprite => ActionSkin?.Sprite ?? QVCharacterPart?.ActionSprite;

    public Image Picture => picture ??= Object.GetOrAdd<Image>();

    public void ShowStandard() => Pose(animates: false, animTime);
    public void ShowWalk() => Pose(animates: Type != CharacterPartType.Body, CharacterEntity.WalkTime);
    public void ShowAction() => Pose(animates: Type == CharacterPartType.Head, CharacterEntity.WalkTime);

    /// <summary>The first picture, with gear in its place and empty hands.</summary>
    public void ShowStandardSprite()
    {
        if (wieldItem.IsAlive()) wieldItem.Active = false;
        if (subPart.IsAlive())
        {
            subPart.Get<Image>()!.Color = Color.White;
            subPart.LocalRotation = Type == CharacterPartType.Body ? Hanging : 0;
            subPart.LocalPosition = SubPartPlace + new Vector3(Type == CharacterPartType.Body ? Grip : default, 0);
            OutlineGear();
        }
        Show(StandardSprite);
        FitSize();
    }

    public void ShowActionSprite()
    {
        Show(ActionSprite);
        FitSize();
    }

    public void OverwritePartSprite(SpriteDesign? sprite) => Show(sprite);

    public void AnimatePartForever()
    {
        IsAnimating = true;
        shownFor = 0;
        showsAction = false;
    }

    public void StopAnimation() => IsAnimating = false;

    public void SetState(bool state)
    {
        Picture.Enabled = state;
        if (outline.IsAlive()) outline.Enabled = state;
        if (!subPart.IsAlive()) return;
        subPart.Get<Image>()!.Enabled = ShowsSubPart;
        OutlineGear();
    }

    protected override void OnFrame()
    {
        if (!IsAnimating) return;
        shownFor += Clock.Current.Delta;
        if (shownFor < animTime) return;
        shownFor = 0;
        showsAction = !showsAction;
        if (showsAction && !active) return;
        Show(showsAction ? ActionSprite : StandardSprite);
    }

    private void Pose(bool animates, float time)
    {
        ShowStandardSprite();
        active = animates;
        if (animates) animTime = time;
    }

    /// <summary>All pictures of a part use the first one's rectangle.</summary>
    private void FitSize()
    {
        if (StandardSprite is { } sprite) Object.Size = new(sprite.Width, sprite.Height);
    }

    private void Show(SpriteDesign? sprite)
    {
        if (sprite == null) return;
        Picture.SetImageSprite(sprite, nativeSize: false);
        if (outline.IsAlive()) outline.Sprite = Picture.Sprite;
    }
}
