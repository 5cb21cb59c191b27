/*
 * Shows one training's picture and passes itself to the given callback when pressed, so the panel
 * can read the training from Design.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A kind of training to choose.</summary>
public sealed class GymItem : Component
{
    public Image picture = null!;

    public TrainingDesign? Design { get; private set; }

    public void Show(TrainingDesign design, Action<GymItem> choose)
    {
        Design = design;
        picture.SetImageSprite(design.Sprite);
        Get<Button>()!.Clicked.Add(this, () => choose(this));
    }
}
