using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A closed box with a reward. <see cref="RewardCollectionSceneController"/> moves and opens it.</summary>
public sealed class RewardItemBox : Component
{
    public Image picture = null!, realBox = null!;

    /// <summary>Borders around the closed box, which blink.</summary>
    public Image[] layers = null!;
    public Button button = null!;
    public Label quantityText = null!;
    public SceneObject light = null!;
    public PunchAnimator punch = null!;

    [NotCopied] public QVResourceGroup? itemReward { get; set; }

    /// <summary>Only an open box shows how much is in it.</summary>
    public bool IsOpen => quantityText.Object.Active;

    /// <summary>What kind of box it is from outside.</summary>
    public void Dress(string color)
    {
        realBox.SetImageSprite(SpriteDesign.ByKey($"AI_Battle_RewardBox_{color}"));
        foreach (var layer in layers) layer.SetImageSprite(SpriteDesign.ByKey($"AI_Battle_RewardBox_{color}_Border"));
    }
}
