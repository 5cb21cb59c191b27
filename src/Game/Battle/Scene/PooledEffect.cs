using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// An object that a battle shows for a while, lent from a pool. After its use it rests, so that it can fade.
/// </summary>
public abstract class PooledEffect : Component, MemoryPoolObject
{
    /// <summary>The frame in which the last use ended; 0 before the first one.</summary>
    private int lastUseFrame;

    /// <summary>The battle frames for which the object rests after its use.</summary>
    protected virtual int Rest => BattleFrameController.FRAME_SIZE;

    public bool InUse
    {
        get;
        set
        {
            if (field && !value) lastUseFrame = Now;
            field = value;
        }
    }

    /// <summary>Whether the object can be used again. A new battle counts its frames from 1.</summary>
    public bool CanReuse => !InUse && (lastUseFrame == 0 || Now < lastUseFrame || Now - lastUseFrame > Rest);

    private static int Now => BattleController.CurrentBattleFrameController?.currentFrame ?? 0;
}
