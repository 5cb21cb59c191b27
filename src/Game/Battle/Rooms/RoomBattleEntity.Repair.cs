using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Repair, and what crew members add beyond full strength.</summary>
public partial class RoomBattleEntity
{
    /// <summary>A repair can reinforce an undamaged room by up to a quarter of its amount.</summary>
    internal const int ReinforcedPart = 4;

    private static readonly Color Green = new(0, 1, 0), Gray = new(0.5f, 0.5f, 0.5f);

    /// <summary>Hit points beyond the room's own, in hundredths.</summary>
    [NotCopied] public double ReinforcedHp { get => Room?.ReinforcedHp ?? 0; set => Room!.ReinforcedHp = value; }

    /// <summary>Repairs the room. One that was destroyed works again.</summary>
    public virtual void RepairRoom(int repair, bool isCrewRepair, bool maxReinforce)
    {
        if (repair < 1 || DisableCount > 0 || Room is not { } record || RoomDesign is not { } design) return;
        var (before, max) = (record.Hp, record.MaxHp);
        var gained = before + repair > max ? max - before : repair;
        if (gained > 0) ShowGain(gained, Green);
        if (Report is { } report) report.repairedHp += gained;
        record.Hp = Math.Min(before + repair, max);
        if (isCrewRepair && (before >= max || maxReinforce))
        {
            // Crew adds a tenth with each repair, until a quarter of the repair is reached.
            var cap = repair / ReinforcedPart;
            var added = maxReinforce ? cap : cap / 10.0;
            ShowGain(added, Gray);
            if (added > 0) record.ReinforcedHp = Math.Min(record.ReinforcedHp + added, cap);
        }
        if (record.PowerGenerated + repair > design.MaxPowerGenerated)
        {
            record.SystemPower = Math.Min(
                record.SystemPower + record.PowerGenerated + repair - design.MaxPowerGenerated, design.MaxSystemPower);
            record.PowerGenerated = design.MaxPowerGenerated;
        }
        else record.PowerGenerated += repair;
        if (!IsAlive)
        {
            Respawned();
            IsAlive = true;
        }
        RefreshBars();
        UpdateRoomStatusOverlay();
    }

    private void ShowGain(double hundredths, Color color)
    {
        var points = BattleMath.RoundTo(Math.Abs(hundredths / 100), 1);
        if (!Frames.frameSkipping && points > 0)
            BattleEffectsController.Instance.OrNull()?.ShowFloatingText(Object.Position,
                "+" + points.ToString(LocalizationStringExtension.NumberCulture), color);
    }
}
