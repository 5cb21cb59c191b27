using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The battle that runs in this session: its field, its frame loop, its effects, and the display. Without a scene there
/// is no display: the four interfaces show nothing, and a question is answered with no.
/// </summary>
public sealed partial class BattleController : Component
{
    [PerSession] private static partial BattleController? current { get; set; }

    [LivesWithOwner] public static BattleController? Instance => current.OrNull();

    [LivesWithOwner] public static BattleFrameController? CurrentBattleFrameController => Instance?.frames;
    [LivesWithOwner] public static BattleEffectsController? CurrentBattleEffectsController => Instance?.effects;
    [LivesWithOwner] public static BattleSyncTestController? CurrentBattleSyncTestController => Instance?.syncTest;

    [LivesWithOwner] public BattleFrameController frames = null!;
    [LivesWithOwner] public BattleEffectsController effects = null!;
    [LivesWithOwner] public BattleSyncTestController syncTest = null!;

    [LivesWithOwner] public BattleField field = null!;

    public IBattleHud Hud { get; set; } = IBattleHud.None;
    public IBattleCamera Camera { get; set; } = IBattleCamera.None;
    public IBattleEnd End { get; set; } = IBattleEnd.None;
    public IBattleReplay Replay { get; set; } = IBattleReplay.None;

    protected override void OnCreated() => current = this;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(current, this)) current = null;
    }
}
