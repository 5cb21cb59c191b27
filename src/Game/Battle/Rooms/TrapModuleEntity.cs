namespace Quorvane.Game;

/// <summary>Goes off a while after an enemy has come in, once.</summary>
public partial class TrapModuleEntity : ModuleBattleEntity
{
    /// <summary>The frame in which an enemy has set the trap off; 0 until then.</summary>
    protected int triggerFrame { get; private set; }

    private bool IsTriggered => triggerFrame != 0;

    /// <summary>The frames between being set off and acting.</summary>
    protected virtual int triggerTime => 40;

    public override bool IsTriggeredByEnemies => true;

    public override bool Trigger(CharacterBattleEntity? triggeringCharacter)
    {
        if (!base.Trigger(triggeringCharacter) || IsTriggered) return false;
        if (RoomBattleEntity is { } room) triggeringCharacter?.RunModuleTriggerActivation(room);
        triggerFrame = Frames.currentFrame;
        Beep();
        return true;
    }

    public override void RunNextFrame()
    {
        base.RunNextFrame();
        if (!jobDone && IsTriggered && CanFunction && Frames.currentFrame >= triggerFrame + triggerTime)
            ActivateModule();
    }

    public override void ApplyEMP(int empCount)
    {
        if (jobDone) return;
        base.ApplyEMP(empCount);
        if (IsTriggered) triggerFrame += empCount;
    }
}
