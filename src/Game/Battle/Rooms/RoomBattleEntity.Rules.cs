namespace Quorvane.Game;

/// <summary>
/// The player's rules for the room's power. Once an order has set the power of any room, the ship's rooms only win back
/// what they had. Rules for items are in <c>ItemRules.cs</c>, those for targets in <see cref="WeaponRoomEntity"/>.
/// </summary>
public partial class RoomBattleEntity
{
    /// <summary>Whether later rules never get their turn once this one's condition holds.</summary>
    public static bool EndsTurns(ActionTypeDesign action) => action.ActionTypeCategory switch
    {
        ActionTypeCategory.Target => WeaponRoomEntity.AlwaysAims(action),
        ActionTypeCategory.SetItem => AlwaysLoads(action),
        _ => true,
    };

    public virtual void AICheck()
    {
        if (Room is not { } record || RoomDesign is not { } design || !design.HasFlag(RoomFlags.RequirePower)) return;
        if (IsManualPower || ShipBattleEntity is { IsManualPower: true }) RecoverManualEnergy();
        else if (record.setPowerActionList.Count > 0) EnergyActionChoose();
    }

    public void RecoverManualEnergy()
    {
        var held = Room!.AssignedPower;
        if (held < targetEnergy && AvailableSystemPower > held && ShipBattleEntity is { } ship
                && ship.TotalPowerAvailable > ship.FreedPower)
            Acquire(1);
    }

    public void EnergyActionChoose()
    {
        foreach (var rule in Room!.setPowerActionList)
        {
            if (skipPowerCommands >= 1)
            {
                skipPowerCommands--;
                continue;
            }
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.SkipSetPower) skipPowerCommands += action.ActionTypeParameterValue;
            else if (EnergyEvent(action)) return;
        }
    }

    /// <summary>Carries out a rule. True if later rules get no turn.</summary>
    public bool EnergyEvent(ActionTypeDesign action)
    {
        if (!CanSetPower) return false;
        if (action.ActionTypeKey == ActionKeys.KeepCurrentPower) return true;
        if (action.ActionTypeCategory == ActionTypeCategory.SetPower)
        {
            var held = Room!.AssignedPower;
            var max = AvailableSystemPower;
            var wanted = action.ActionTypeParameterValue;
            if (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Relative)
            {
                var adds = wanted > 0;
                SetPowerTo(held, adds ? Math.Max(held, Math.Min(held + wanted, max)) : Math.Max(0, held + wanted));
                Remember(adds ? int.MaxValue : 0);
            }
            else if (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Absolute)
            {
                SetPowerTo(held, Math.Clamp(wanted, 0, Math.Max(0, max)));
                Remember(wanted);
            }
        }
        RefreshBars();
        return true;
    }

    /// <summary>
    /// Records the power that the room wins back. The first order to any room ends the power rules of all rooms, and
    /// power lost to damage before then also comes back.
    /// </summary>
    /// <param name="limit">The most that a rule allows. A rule that asks for less takes effect at once.</param>
    private void Remember(int limit) => targetEnergy = Math.Max(Room!.AssignedPower, Math.Min(targetEnergy, limit));

    private void SetPowerTo(int held, int wanted)
    {
        if (wanted > held) Acquire(wanted - held);
        else if (wanted < held)
        {
            ShipBattleEntity!.ReleasePower(held - wanted, this);
            AssignPower(wanted);
        }
    }
}
