namespace Quorvane.Game;

public interface IVSTransitionScreen
{
    /// <summary>The screen is shown, and isn't faded out.</summary>
    bool IsVisible { get; }

    void UpdateUI(QVBattle? battleModel);
    void ToggleVisibility(bool isShown, Action? endAction);
}
