namespace Quorvane.Game;

/// <summary>A room that charges up and then acts, at once or after its delay.</summary>
public partial class ReloadRoomEntity : RoomBattleEntity
{
    /// <summary>The room is charged, and is waiting for a chance to act.</summary>
    protected bool isReady { get; set; }

    public virtual bool CanDo => InvulnerableCount < 1 && DisableCount < 1;

    public override void RunActions()
    {
        if (!isWorking) return;
        if (CooldownRemaining < 1) UpdateProgress();
        Reload();
    }

    public virtual void Reload()
    {
        if (activateDelay >= 1)
        {
            activateDelay--;
            return;
        }
        if (!isReady)
        {
            if (CooldownRemaining >= 1 || Room is not { AssignedPower: >= 1 } || !IsFullProgress) return;
            isReady = true;
            if (CanDo) RoomAction();
        }
        else if (CanDo && IsFullProgress) RoomAction();
    }

    /// <summary>Begins the delay, or ends the action. A room that calls this and then acts acts twice.</summary>
    public virtual void RoomAction()
    {
        if (!StartDelay()) RoomActivated();
    }

    /// <summary>Begins the delay before the room acts. False if it has none, or if the delay is over.</summary>
    protected bool StartDelay()
    {
        if (_isActivating || RoomDesign is not { ActivationDelay: >= 1 and var delay }) return false;
        _isActivating = true;
        activateDelay = delay;
        return true;
    }

    public void RoomActivated()
    {
        _isActivating = false;
        ResetProgress();
        isReady = false;
        if (!Frames.frameSkipping) RunActivateAnimation();
        CooldownRemaining = CooldownTime;
        if (Report is { } report) report.activations++;
    }

    public override void StopWorking()
    {
        base.StopWorking();
        ResetProgress();
        isReady = false;
    }
}
