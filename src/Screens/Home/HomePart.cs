using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A part of the home scene with a job of its own. It reaches the others through the two fronts.</summary>
public abstract class HomePart : Component
{
    protected static MainSceneController Home => MainSceneController.Instance!;
    protected static MainSceneUIManager Hud => MainSceneUIManager.Instance!;

    /// <summary>What this part lets the player do with a selected room, crew member or module.</summary>
    public virtual IEnumerable<SelectionAction> ActionsFor(GameEntity selected) => [];
}
