namespace Quorvane.Game;

/// <summary>
/// Makes an enemy room aim at this one instead of its own target. It needs power, but doesn't wait for a full reload.
/// </summary>
public partial class HackerRoomEntity : WeaponRoomEntity
{
    public override bool CanShoot =>
        Room is { AssignedPower: >= 1 } && (!RequiresTarget || TargetRoom is { Id: not 0 }) && HasAmmunition;

    public override void BattleEvent()
    {
        if (activateDelay >= 1)
        {
            activateDelay--;
            return;
        }
        if (!CanShoot || !_isActivating && HoldsFire(TargetRoom)) return;
        var delay = RoomDesign?.ActivationDelay ?? 0;
        if (!_isActivating && delay >= 1)
        {
            _isActivating = true;
            activateDelay = delay;
            return;
        }
        _isActivating = false;
        Spend(QVBattleRoom?.AmmoItem);
        ActivateHack();
    }

    public void ActivateHack()
    {
        if (ForcedTargetRoom is { } forced) TargetRoom = forced;
        ForcedTargetRoom = null;
        if (TargetRoom is { } hacked) hacked.ForcedTargetRoom = this;
        ResetProgress();
        CooldownRemaining = CooldownTime;
    }
}
