using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where the battle wants the camera to look. Never moves anything that a step reads.</summary>
public interface IBattleCamera
{
    static readonly IBattleCamera None = new Nobody();

    /// <summary>Moves to a ship, which the display then shows as well.</summary>
    void Focus(ShipBattleEntity ship) { }
    void Shake(SceneObject thing, int percent) { }
    void StartLowHealthIndicator() { }
    void StopLowHealthIndicator() { }

    private sealed class Nobody : IBattleCamera;
}
