namespace Quorvane.Game;

/// <summary>Runs a battle, 40 steps a second.</summary>
public sealed partial class BattleFrameController : Engine.Component
{
    /// <summary>Steps a second at normal speed.</summary>
    public const int FRAME_SIZE = 40;
}
