using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The room's reload. It depends on power, crew and the boosters beside the room, and is counted in decimals, so that
/// every device gets the same result.
/// </summary>
public partial class RoomBattleEntity
{
    /// <summary>A booster beside the room has changed, so its effect must be worked out again.</summary>
    protected bool updateReloadModifier { get; set; }

    [NotState] private (double Rate, int Power, double Modifier, double MaxHp, decimal Result) lastRate;

    public int CooldownRemaining { get; set; }
    public int CooldownTime => RoomDesign?.CooldownTime ?? 0;

    /// <summary>Most rooms were never rushed, so their progress is compared as it is: decimals are slow.</summary>
    public bool IsFullProgress => Room is { } record
        && (record.RushedProgress == 0 ? Math.Max(0, record.Progress) : record.TotalProgress)
            >= record.ComputedReloadTime;

    double BattleEntityInterface.ReloadProgress => BattleMath.ToDouble(Room?.TotalProgress ?? 0);
    double BattleEntityInterface.MaxReload => BattleMath.ToDouble(Room?.ComputedReloadTime ?? 0);

    /// <summary>The progress of the reload in one frame.</summary>
    public decimal ReloadRate
    {
        get
        {
            if (Room is not { } record) return 0;
            var rate = record.ComputedReloadTime > 0 ? Charge(record) : 1;
            return SlowCount >= 1 ? rate * 0.5m : rate;
        }
    }

    /// <summary>The stat that the room needs, summed up over the living crew that works here.</summary>
    public override double CharacterBonus
    {
        get
        {
            if (RoomDesign is not { } design) return 0;
            var sum = 0.0;
            foreach (var member in friendlyCharactersInRoom)
            {
                if (member.IsAlive && member.TargetRoom?.Id == Id)
                    sum += member.Character.currentStats.GetStatsFromEnhancementType(design.EnhancementType);
            }
            return sum;
        }
    }

    /// <summary>In hundredths: 100 without crew.</summary>
    protected double CrewRate => BattleMath.RoundTo(CharacterBonus + 100, 5, MidpointRounding.AwayFromZero);

    public virtual void UpdateProgress()
    {
        if (!IsFullProgress) Room!.Progress += ReloadRate;
    }

    public void ResetProgress()
    {
        if (Room is not { } record) return;
        record.SwitchBonusProgress = 0;
        record.RushedProgress = 0;
        record.Progress = 0;
    }

    /// <summary>Speeds up the reload through a crew member's ability.</summary>
    public virtual void SpeedUpLoading(double argument)
    {
        if (Room is { MaxHp: > 0 and var most } record)
            record.RushedProgress += (1 + BattleMath.ToDecimal(argument) / 50) * 100 / BattleMath.ToDecimal(most);
    }

    public void ForceReloadModifierUpdate() => updateReloadModifier = true;

    public override void CalculateReloadModifier()
    {
        if (Room is not { } record) return;
        var (counted, sum) = (Frames.Lists.Rooms.New(), 0.0);
        foreach (var neighbor in Neighbors)
        {
            if (neighbor is not BoosterRoomEntity booster || booster.Id == Id || counted.Contains(booster)
                    || !booster.CanBoostRoomType(record.RoomType))
                continue;
            counted.Add(booster);
            sum += booster.BoostValue;
        }
        record.ReloadModifier = sum / 100 + 1;
    }

    /// <summary>
    /// Whether the progress of the reload is shown. It depends on how much of the ship the player may see.
    /// </summary>
    [NotState] public bool showProgress { get; set; }

    /// <summary>Whether the enemy may see the room's power.</summary>
    [NotState] public bool showAssignedPower { get; set; }

    /// <summary>Shows the progress of the reload as a number. Developers always see it.</summary>
    public void DisplayProgress()
    {
        if (Frames.isUnseen || timerText.OrNull() is not { } place || Room is not { } record) return;
        var isShown = showProgress || BattleFrameController.debugMode || Configuration.Instance.TestMode;
        if (place.Active != isShown) place.Active = isShown;
        if (isShown)
            place.Get<Label>()!.Text = string.Create(LocalizationStringExtension.NumberCulture,
                $"{Math.Min(100, record.TotalProgress * 100):0.00}%");
    }

    /// <summary>
    /// The progress of one frame. It is usually the same as in the last one, so the result is kept: decimals are slow.
    /// </summary>
    private decimal Charge(QVRoom record)
    {
        var crew = HackCount >= 1 ? 100 : CrewRate;
        var power = record.AssignedPower;
        var modifier = record.ReloadModifier;
        var most = record.MaxHp;
        if (most == 0) return 0;
        if (lastRate.Rate != crew || lastRate.Power != power || lastRate.Modifier != modifier || lastRate.MaxHp != most)
            lastRate = (crew, power, modifier, most, BattleMath.ToDecimal(crew * power * modifier / most));
        return lastRate.Result;
    }
}
