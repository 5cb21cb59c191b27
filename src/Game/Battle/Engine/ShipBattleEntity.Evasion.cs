namespace Quorvane.Game;

/// <summary>
/// Evasion in percentage points. Engines give it, and each shot that the ship tries to evade costs some.
/// </summary>
public partial class ShipBattleEntity
{
    /// <summary>
    /// The part of the starting evasion that is lost in a second, while there is more than the engines can hold.
    /// </summary>
    private const double Decay = 0.03;

    private int missilesEvaded, missilesHit;
    private double cumulativeExpectedEvasions;

    public double AvailableEvasion { get; set; }

    /// <summary>The evasion that the engines hold with their present power.</summary>
    public double MaxEvasion => Engines(IsNormal, static e => e.Evasion);
    public double StartingEvasion => Engines(IsNormal, static e => e.IndividualEvasion);

    /// <summary>
    /// Whether the ship evades a shot that takes <paramref name="precisionModifier"/> percent of its evasion.
    /// </summary>
    public bool RunEvasion(double precisionModifier)
    {
        var (evaded, rate) = (false, 0.0);
        if (AvailableEvasion > 0)
        {
            var cut = AvailableEvasion * precisionModifier / 100;
            rate = Math.Max(Math.Min(100, AvailableEvasion - cut), 0);
            // The number is drawn even if the outcome is certain: the count of draws must not depend on it.
            var roll = Frames.GetRandomNumberWithCurrentFrameByGlobalIndex(100);
            var chance = (int)Math.Ceiling(rate);
            if (chance >= 100)
            {
                evaded = true;
                missilesEvaded++;
                cumulativeExpectedEvasions++;
            }
            else evaded = CalculateDynamicEvasion(chance, roll);
            AvailableEvasion = Math.Max(0, AvailableEvasion - cut);
        }
        ShipReport?.RecordEvasion(rate);
        QVSDebug.LogWarning($"Evasion: {evaded}");
        return evaded;
    }

    public bool TestEvasion() => RunEvasion(precisionModifier: 0);

    public void IncrementEvasion(double evasionGain)
    {
        var max = MaxEvasion;
        if (max > AvailableEvasion + evasionGain) AvailableEvasion += evasionGain;
        else if (AvailableEvasion < max) AvailableEvasion = max;
        BattleController.Instance!.Hud.UpdateStatusUI(this);
    }

    /// <summary>
    /// Decides by the roll whether the ship evades. The number of evaded shots stays close to the expected one: about
    /// one shot off at most.
    /// </summary>
    private bool CalculateDynamicEvasion(int chance, int roll)
    {
        cumulativeExpectedEvasions += Math.Clamp(chance / 100.0, 0, 1);
        var isBehind = missilesEvaded < Math.Ceiling(cumulativeExpectedEvasions - 1);
        var isAhead = missilesEvaded >= Math.Floor(cumulativeExpectedEvasions + 1);
        if (isBehind || !isAhead && roll < chance)
        {
            missilesEvaded++;
            return true;
        }
        missilesHit++;
        return false;
    }

    private void DecayEvasion()
    {
        var max = MaxEvasion;
        if (AvailableEvasion <= max) return;
        AvailableEvasion =
            Math.Max(max, AvailableEvasion - StartingEvasion * Decay / BattleFrameController.FRAME_SIZE);
        BattleController.Instance!.Hud.UpdateStatusUI(this);
    }

    private static bool IsNormal(EngineRoomEntity engine) => engine.Room!.RoomStatus == RoomStatus.Normal;

    /// <summary>Adds up a value of all engines that count.</summary>
    private double Engines(Func<EngineRoomEntity, bool> counts, Func<EngineRoomEntity, double> value)
    {
        double sum = 0;
        foreach (var room in GetRoomEntitiesByType(RoomType.Engine))
        {
            if (room is EngineRoomEntity engine && counts(engine)) sum += value(engine);
        }
        return sum;
    }
}
