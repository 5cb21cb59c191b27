using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where an adventure takes place. It takes the time that the rules name, and lets somebody choose for the player's crew.</summary>
public interface IAdventureStage
{
    /// <summary>Holds the figures.</summary>
    SceneObject Field { get; }

    /// <summary>Hears what the pointer does to them.</summary>
    Action<SceneObject, PointerKind, PointerEvent>? CrewInputEvent => null;

    void After(double seconds, Action then);

    /// <summary>At once when it takes no time.</summary>
    void Walk(CharacterAdventureEntity figure, AdventureSpot spot, double seconds, Action? arrived);

    /// <summary>The figure waits for a command.</summary>
    void BeginTurn(CharacterAdventureEntity figure);
    void EndTurn(CharacterAdventureEntity figure) { }

    /// <summary>Somebody does something great.</summary>
    void ShowAbility(CharacterAdventureEntity caster) { }

    /// <summary>Somebody does something to it.</summary>
    void ShowChange(CharacterAdventureEntity figure) { }

    /// <summary>Its numbers have changed.</summary>
    void Refresh(CharacterAdventureEntity figure) { }

    /// <summary>What a blow did, over its head.</summary>
    void ShowHit(CharacterAdventureEntity figure, string text) { }

    /// <summary>Somebody has fallen, or was hit hard.</summary>
    void Shake() { }

    /// <summary>Everybody is in place.</summary>
    void FightBegins() { }

    /// <summary>The next enemies come, and so many waves after them.</summary>
    void ShowWave(int wavesLeft) { }

    void End(OutcomeType outcome);
}
