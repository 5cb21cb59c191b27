using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Something that a battle shows, lent from a pool. After its use it rests for a while, so that it can fade.</summary>
public abstract class PooledEffect : Component, MemoryPoolObject
{
    private int lastUseFrame;

    /// <summary>In battle frames.</summary>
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

    /// <summary>A new battle counts from 1 again.</summary>
    public bool CanReuse => !InUse && (lastUseFrame == 0 || Now < lastUseFrame || Now - lastUseFrame > Rest);

    private static int Now => BattleController.CurrentBattleFrameController?.currentFrame ?? 0;
}
