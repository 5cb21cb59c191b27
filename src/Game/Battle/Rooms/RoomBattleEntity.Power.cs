using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The room's share of the ship's power, and orders for it. The player's rules for it are in <c>Rules.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    private const double HighlightSeconds = 0.5;

    /// <summary>
    /// The power that the room wins back after damage: as much as the last order gave it. Before any order it is the
    /// most that its rules ask for.
    /// </summary>
    protected int targetEnergy { get; set; }

    public bool CanSetPower => !hasActivated && activateDelay < 1;

    /// <summary>The most that the room can hold now, in whole units.</summary>
    public int AvailableSystemPower => (Room?.SystemPower ?? 0) / 100;

    /// <summary>
    /// Sets the power that the room holds. The ship's pool stays as it is: the caller takes or returns the units.
    /// </summary>
    public virtual void AssignPower(int value)
    {
        bool hadPower = Room!.AssignedPower >= 1, hasPower = value >= 1;
        if (hadPower && !hasPower) StopWorking();
        if (hasPower && !hadPower) KeepWorking();
        Room.AssignedPower = value;
        if (hasPower != hadPower && !Frames.isUnseen && IsAlive) RefreshImage(customColorEnabled: true);
    }

    public virtual void RunCommand(QVCommand command)
    {
        if (command.CommandType != BattleCommandType.SetPower || !CanSetPower || Room is not { } record
                || ShipBattleEntity is not { } ship)
            return;
        ship.IsManualPower = true;
        IsManualPower = true;
        var (wanted, before) = (Math.Max(command.Parameter, 0), record.AssignedPower);
        if (wanted > before) Acquire(Math.Min(wanted, AvailableSystemPower) - before);
        // A room that makes power keeps at least as much.
        else if (wanted >= (RoomDesign?.ServerMaxPowerGenerated ?? 0))
        {
            ship.ReleasePower(before - wanted, this);
            AssignPower(wanted);
        }
        targetEnergy = record.AssignedPower;
        ship.FreedPower += before - targetEnergy;
        if (Frames.frameSkipping) return;
        if (targetEnergy != before)
            SoundManager.Instance.PlaySound("energy" + targetEnergy.ToString(CultureInfo.InvariantCulture),
                Object.Position, isGlobal: false);
        SetHighlighted = true;
        Motion.After(this, HighlightSeconds, () => SetHighlighted = false);
    }

    /// <summary>Takes units from the ship's pool, as many as there are.</summary>
    protected void Acquire(int units)
    {
        var granted = ShipBattleEntity!.AcquireForPower(units, this);
        AssignPower(Room!.AssignedPower + granted);
    }

    /// <summary>
    /// Takes the room's power away at the start of the first fight, in which the player learns to give it.
    /// </summary>
    private void CheckTutorial()
    {
        if (Frames is { currentFrame: 1, IsLesson: true } frames)
            frames.AddCommand(this, this, BattleCommandType.SetPower, parameter: 0);
    }
}
