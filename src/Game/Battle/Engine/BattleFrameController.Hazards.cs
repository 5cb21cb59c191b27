using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fires, EMP bursts and frosts that the battle's background brings.</summary>
public sealed partial class BattleFrameController
{
    public const int HAZARD_BASE_INTERVAL = 800;
    private const float WarningSeconds = 0.5f;
    private const int Warnings = 3;

    /// <summary>Frames from one hazard to the next; 0 if there are none, or only at the start.</summary>
    [PerSession] public static partial int HazardIntervalFrames { get; private set; }

    private static bool HazardsReturn => HazardIntervalFrames > 0;

    public void SetHazardIntervals() =>
        HazardIntervalFrames = CurrentBattle!.Background is { HazardType: HazardType.None }
                or { HazardCategory: HazardCategory.Initial }
            ? 0
            : CurrentBattle.RandomSeed % (HAZARD_BASE_INTERVAL + 1) + HAZARD_BASE_INTERVAL;

    /// <summary>Whether the background's hazard may strike in this frame.</summary>
    public bool IsHazardFrame(QVBackground background) => background.HazardCategory == HazardCategory.Initial
        ? currentFrame == 1
        : currentFrame >= 1 && HazardsReturn && currentFrame % HazardIntervalFrames == 0;

    public void CheckHazardWarning()
    {
        if (!HazardsReturn) return;
        var left = HazardIntervalFrames - currentFrame % HazardIntervalFrames;
        if (left <= Warnings * FRAME_SIZE && left % FRAME_SIZE == 0) Battle.Hud.ShowHazardEffect(WarningSeconds);
    }
}
