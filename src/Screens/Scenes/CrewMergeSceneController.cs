using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Two crew members meet, and leave an egg.</summary>
public sealed partial class CrewMergeSceneController : ShowcaseScene<CrewMergeSceneController>
{
    private const float Outside = 50;

    /// <summary>
    /// Hearts begin at the heads. Their picture rises farther than the window reaches, so it is held back.
    /// </summary>
    private const float Above = 31, HeldBack = 20;
    private const float TubeScale = 4 / 6f;
    private const int Hearts = 4;

    private Vector3 left, right;

    /// <summary>Set before the scene opens.</summary>
    [PerSession] public static partial QVMainCharacter? mergingCharacter1 { get; set; }
    [PerSession] public static partial QVMainCharacter? mergingCharacter2 { get; set; }
    [PerSession] public static partial QVMainCharacter? MergedQVCharacter { get; set; }

    public OpacityGroup crewMergePanel = null!;
    public Image background = null!;
    public SceneObject characterLayer = null!;

    protected override bool CanBegin =>
        mergingCharacter1 != null && mergingCharacter2 != null && MergedQVCharacter != null;

    protected override void Begin()
    {
        background.SetImageSprite(SceneViewManager.Instance.CurrentQvBackground?.BackgroundSprite);
        crewMergePanel.Alpha = 0;
        crewMergePanel.FadeTo(1, 1);
        Run(StartMergeAnimation());
    }

    private IEnumerator<Wait> StartMergeAnimation()
    {
        var first = Enter(mergingCharacter1!, side: -1);
        var second = Enter(mergingCharacter2!, side: 1);
        left = new(-first.Object.Width / 2, 0, 0);
        right = new(second.Object.Width / 2, 0, 0);
        first.Object.MoveLocalTo(left, 1.5).Then(() => first.Status = CharacterStatus.Stand);
        yield return Wait.Seconds(1.5);
        second.Object.MoveLocalTo(right, 1.5).Then(() => second.Status = CharacterStatus.Stand);
        yield return Wait.Seconds(1.5);

        for (var i = 0; i < Hearts; i++)
        {
            var heart = Effect("Character-combine-animation1", characterLayer,
                new(float.Lerp(left.X, right.X, Random.Shared.NextSingle()), Above, 0));
            if (heart.IsAlive())
                heart.Object.MoveLocalTo(heart.Object.LocalPosition + new Vector3(0, -HeldBack, 0), 0.75);
            yield return Wait.Seconds(0.1);
        }
        yield return Wait.Seconds(0.6);
        var flash = Effect("characters-combine-animation2", characterLayer, default);
        yield return Wait.Until(() => !flash.IsAlive());

        CreateEgg(first, second);
        yield return Wait.Seconds(3);
        ReturnToMainScene();
    }

    /// <summary>Makes a figure that comes in from a side.</summary>
    /// <param name="side">−1 for the left, 1 for the right.</param>
    private CharacterEntity Enter(QVMainCharacter member, int side)
    {
        var figure = CharacterManager.Instance.CreateFigure(characterLayer, member);
        figure.Object.LocalPosition = new(side * (characterLayer.Width / 2 + Outside), 0, 0);
        figure.SwitchFacing(facingLeft: side > 0);
        figure.Status = CharacterStatus.Move;
        if (figure.barContainer.IsAlive()) figure.barContainer.Active = false;
        return figure;
    }

    /// <summary>Puts an egg in the place of both figures, with flames where they stood.</summary>
    private void CreateEgg(CharacterEntity first, CharacterEntity second)
    {
        var tube = new SceneObject("Egg", characterLayer).Add<Image>();
        tube.SetImageSprite(SpriteManager.GetSpriteByKey("CharactersBreedingTube"));
        // The egg stands where the two stood. At their scale the window would cut it off.
        tube.Object.Pivot = new Vector2(0.5f, 0);
        tube.Object.LocalScale = new Vector3(TubeScale, TubeScale, 1);
        tube.Object.LocalPosition = new(0, -first.Object.Height / 2, 0);
        foreach (var figure in (CharacterEntity[])[first, second])
        {
            foreach (var part in figure.parts)
                Effect("Fire2", characterLayer,
                    figure.Object.LocalPosition + new Vector3(0, part.Object.LocalPosition.Y, 0));
            figure.Object.Destroy();
        }
    }
}
