using Quorvane.Engine;

namespace Quorvane.Game;

public abstract partial class MenuPanel
{
    /// <summary>Time for the closing animation.</summary>
    public const double ClosingTime = 0.5;

    /// <summary>The panel is leaving: closing it once more changes nothing.</summary>
    private bool isClosing;

    /// <summary>
    /// The close button: on a panel that offers a way back, it closes all panels, on others only this one.
    /// </summary>
    public virtual void HandleClose()
    {
        if (isClosing) return;
        if (MenuPanelController.IsChildMenuPanel(this) && IsBackButtonEnabled())
        {
            animationMode = MenuPanelController.GetRootMenuPanel()!.animationMode;
            MenuPanelController.CloseAllMenuPanels();
        }
        else
        {
            CloseMenu();
        }
    }

    public virtual void BackButtonPressed() => MenuPanelController.GoBack();

    /// <summary>Another part of the game took the panel off the stack: it closes as if by its button.</summary>
    public virtual void RemovedFromHierarchy()
    {
        if (isShown) HandleClose();
    }

    public virtual void CloseMenu()
    {
        // If a lesson asks the player to close the achievements, closing any panel counts.
        TutorialManager.StepComplete(TutorialStep.CloseAchievementPanel);
        CloseMenu(endAction: null);
    }

    public virtual void CloseMenu(Action? endAction)
    {
        isShown = false;
        if (!this.IsAlive() || isClosing) return;
        isClosing = true;
        try
        {
            Leave();
            var isAnimated = shouldUseEngineAnimator && animationMode != AnimationMode.Instant;
            // A panel that isn't shown runs nothing, and so can't play its closing animation.
            var closing = isAnimated ? Run(PlayClosing(endAction)) : null;
            if (closing == null) DestroyMenu(endAction);
        }
        catch (Exception e)
        {
            Log.Error($"{Object} can't be closed: {e.Message}", e);
        }
    }

    public virtual void DestroyMenu(Action? endAction)
    {
        if (!this.IsAlive()) return;
        isShown = false;
        if (GameController.CurrentUIManager is { } manager)
        {
            manager.DestroyMenu(Object, endAction);
            return;
        }
        Object.Destroy();
        endAction?.Invoke();
    }

    private void Leave()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var manager = GameController.CurrentUIManager;
        // The last panel is reported twice: while it is still on the stack, and below once it is gone.
        if (MenuPanelController.IsLastMenuPanel)
            manager?.UIMenuVisible(isVisible: false, UIMenuEvent.Closed, this);
        UIHierarchyController.RemoveFromHierarchy(this);
        var below = MenuPanelController.GetVisibleMenuPanel();
        manager?.UIMenuVisible(below != null, UIMenuEvent.Closed, below ?? this);
    }

    private IEnumerator<Wait> PlayClosing(Action? endAction)
    {
        var animator = Get<Animator>();
        // A panel that fades away must not take taps from what it uncovers.
        if (Get<OpacityGroup>() is { } group) group.CatchesPointer = false;
        // During a change of scene the panel stays until the window is dark. Otherwise everything behind it would light
        // up once more.
        if (!SharedManager.IsChangingScene)
        {
            foreach (var flag in OpenFlags) animator?.SetFlag(flag, value: false);
        }
        yield return Wait.Seconds(ClosingTime);
        DestroyMenu(endAction);
    }
}
