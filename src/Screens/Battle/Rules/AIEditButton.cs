/*
 * Draws one choice of the rule editor and passes a click on to the action given in the latest call
 * of Show.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A choice in the rule editor, coloured by the ship that it is about.</summary>
public sealed class AIEditButton : Component
{
    private const float PulseTime = 0.5f;

    public Label buttonText = null!;

    [NotCopied] public Action? Clicked { get; set; }

    public void Show(string text, AIButtonType look, bool isChosen, Action click)
    {
        buttonText.Text = text;
        Clicked = click;
        var color = look switch
        {
            AIButtonType.Other => Color.Of(255, 170, 0),
            AIButtonType.YourShip => Color.Of(40, 216, 49),
            AIButtonType.EnemyShip => Color.Of(217, 33, 33),
            _ => Color.Of(12, 155, 213),
        };
        Object.Get<Button>()!.IsSelected = isChosen;
        // A choice that isn't chosen is mixed with 40% black, so the orange 255, 170, 0 becomes
        // 153, 102, 0.
        Object.Get<Image>()!.Color = isChosen ? color : Color.Lerp(color, Color.Black, 0.4f);
        if (isChosen) Object.Get<PunchAnimator>()!.StartAnimation(PulseTime);
    }

    private void Click() => Clicked?.Invoke();
}
