using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The stage of an adventure. It takes the time that the rules name,
/// and lets a player or a program choose for the player's crew.
/// </summary>
public interface IAdventureStage
{
    /// <summary>The parent of all figures.</summary>
    SceneObject Field { get; }

    /// <summary>The handler for pointer events on figures.</summary>
    Action<SceneObject, PointerKind, PointerEvent>? CrewInputEvent => null;

    void After(double seconds, Action then);

    /// <summary>
    /// Moves a figure to its place, and calls back on arrival. A walk that takes no time ends at once.
    /// </summary>
    void MoveCharacterToSlot(CharacterAdventureEntity figure, AdventureSpot spot, double seconds,
        Action? arrived = null);

    /// <summary>Begins the turn of a figure, which waits for a command.</summary>
    void BeginTurn(CharacterAdventureEntity figure);
    void EndTurn(CharacterAdventureEntity figure) { }

    /// <summary>Shows that a figure uses its special ability.</summary>
    void DisplayAbilityAnimationScreen(CharacterAdventureEntity caster) { }

    /// <summary>Shows a figure that was hit, or that an ability has changed.</summary>
    void UpdateTargetCrewInfoDisplay(CharacterAdventureEntity figure) { }

    /// <summary>Shows a figure's new numbers.</summary>
    void Refresh(CharacterAdventureEntity figure) { }

    /// <summary>Shows the result of an attack over the figure's head.</summary>
    void FeedbackHit(CharacterAdventureEntity figure, string text) { }

    /// <summary>Shakes the stage when a figure has fallen or was hit hard.</summary>
    void Shake() { }

    /// <summary>Called when all figures are in place.</summary>
    void FightBegins() { }

    /// <summary>Announces the next enemies, and the number of waves after them.</summary>
    void ShowWave(int wavesLeft) { }

    void End(OutcomeType outcome);
}
