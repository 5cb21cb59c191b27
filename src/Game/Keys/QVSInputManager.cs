using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Hands a few keys to whatever is on top: an alert, a menu panel, the scene.</summary>
public sealed partial class QVSInputManager : SingletonManager<QVSInputManager>
{
    public enum MouseCursorType { Default = 0, Interact = 1, Cancel = 2 }

    /// <summary>The next frame acts as if the cancel key had been pressed.</summary>
    [PerSession] public static partial bool backKeyPressedTest { get; set; }

    /// <summary>The last open thing that is over a panel or a scene without being a panel.</summary>
    public static IPopup? Cover => World.Current.FindAll<IPopup>().FindLast(static thing => thing.IsOpen);

    protected override void OnFrame()
    {
        if (AlertController.GetTransitionProgress() > 0) return;
        // Escape always leaves, whatever other key the player has chosen.
        if (Input.Current.WentDown(Key.Escape) || QVSKeyBindings.GetButtonDown("Quit/Cancel") || backKeyPressedTest)
        {
            backKeyPressedTest = false;
            // An open alert answers the key itself, and one press acts once.
            if (AlertController.IsInputAvailable) GoBack();
        }
        if (QVSKeyBindings.IsTyping) return;
        if (Input.Current.WentDown(Key.Return)) GameController.CurrentUIManager?.HandleEnterButtonPress();
        if (Input.Current.WentDown(Key.Backspace)) GameController.CurrentUIManager?.HandleBackspaceButtonPress();
        if (Input.Current.WentDown(Key.Tab)) GameController.CurrentUIManager?.HandleTabButtonPress();
    }

    private static void GoBack()
    {
        if (TutorialManager.IsDark && !TutorialManager.IsCloseButtonLit) return;
        if (Cover is { } cover) cover.Close();
        else if (MenuPanelController.IsMenuPanelOpen) MenuPanelController.LeaveTop();
        else GameController.CurrentUIManager?.HandleEscapeButtonPress();
    }
}
