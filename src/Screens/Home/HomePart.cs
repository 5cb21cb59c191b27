using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A part of the home scene with a job of its own. It reaches the others through the scene's controller and display.
/// </summary>
public abstract class HomePart : Component
{
    protected static MainSceneController Home => MainSceneController.Instance!;
    protected static MainSceneUIManager Hud => MainSceneUIManager.Instance!;

    /// <summary>What this part lets the player do with a selected room, crew member or module.</summary>
    public virtual IEnumerable<SelectionAction> ActionsFor(GameEntity selected) => [];

    /// <summary>Puts back what hangs on the pointer; false if there is nothing.</summary>
    public virtual bool PutBack() => false;

    /// <summary>
    /// While something is dragged the view stands still, and only the inventory's tabs stay, since it can be dropped
    /// there.
    /// </summary>
    protected static void Drag(bool isOn)
    {
        HomeScene.mouseDragging = isOn;
        Hud.HideInventoryWhileOpening(isOn);
    }

    protected static bool IsDisplay(SceneObject? over) => over.OrNull() is { } there && Canvas.RootOf(there) != null;

    protected static bool IsInventory(SceneObject? over) => over.OrNull()?.GetAbove<InventoryBar>() != null;
}
