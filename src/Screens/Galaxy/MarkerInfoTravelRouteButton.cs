using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A star on a ship's route.</summary>
public sealed class MarkerInfoTravelRouteButton : Component
{
    public Label buttonText = null!;

    private Action? buttonAction;

    public void InitializeButton(string systemName, Action clickAction, bool isCurrentSystem)
    {
        buttonText.Text = systemName;
        buttonAction = clickAction;
        Get<Button>()!.Dress(isCurrentSystem ? "button.blue" : "button.quiet");
    }

    private void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        buttonAction?.Invoke();
    }
}
