/*
 * Keeps the ship's available power in step with the reactor's hit points. Damage, repairs and
 * changes of invulnerability go through UpdatePower, which passes on the difference from the last
 * amount. PrepareForBattle reports the starting amount on which these differences build.
 */
namespace Quorvane.Game;

/// <summary>Gives power to the ship, depending on the hit points that it has left.</summary>
public partial class ReactorRoomEntity : RoomBattleEntity
{
    private int supportingEnergy;

    public override int TotalPowerGenerated => supportingEnergy;

    /// <summary>Frames for which the reactor is invulnerable. During that time it gives no power.</summary>
    public override int InvulnerableCount
    {
        get => base.InvulnerableCount;
        set
        {
            // Only crossing between 0 and 1 changes the power, so counting down from 5 to 4 does
            // nothing. The base value is written last because both tests need the old one.
            if (value >= 1 && base.InvulnerableCount < 1) UpdatePower(0);
            else if (value == 0 && base.InvulnerableCount > 0) UpdatePower(HpPower);
            base.InvulnerableCount = value;
        }
    }

    private int HpPower => BattleMath.ToInt((Room?.Hp ?? 0) / 100);

    public override void PrepareForBattle()
    {
        base.PrepareForBattle();
        if (Room is not { } record || record.RoomStatus == RoomStatus.Building) return;
        supportingEnergy = record.MaxPowerGeneratable / 100;
        ShipBattleEntity!.ReportEnergyGenerated(supportingEnergy);
    }

    public override void ReceiveDamage(int totalDamage)
    {
        base.ReceiveDamage(totalDamage);
        UpdatePower(HpPower);
    }

    public override void RepairRoom(int repair, bool isCrewRepair, bool maxReinforce)
    {
        base.RepairRoom(repair, isCrewRepair, maxReinforce);
        // While the reactor is invulnerable its power stays at 0; the setter restores it
        // afterwards.
        if (InvulnerableCount < 1) UpdatePower(HpPower);
    }

    private void UpdatePower(int power)
    {
        // Must come before the field is overwritten: going from 5 to 3 sends -2.
        ShipBattleEntity!.ReadjustEnergyReactorAvailablePower(power - supportingEnergy);
        supportingEnergy = power;
        ShowShipStatus();
    }
}
