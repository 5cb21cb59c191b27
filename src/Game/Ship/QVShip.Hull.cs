using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVShip
{
    /// <summary>What hull rooms add, in hundredths.</summary>
    public double BonusHp => Later.Answer<double>();

    /// <summary>In hundredths.</summary>
    public double MaxHp => (ShipDesign?.Hp ?? 0) + BonusHp;

    /// <summary>The hull as it is now: it regains a point every <see cref="ShipDesign.RepairTime"/> seconds.</summary>
    public double ShipCurrentHP
    {
        get
        {
            if (ShipDesign is not { } design) return 0;
            var passed = (SharedManager.CurrentTime() - UpdateDate).TotalSeconds;
            var mended = design.RepairTime > 0 ? passed / design.RepairTime : 0;
            return Math.Clamp(Hp + mended, 0, MaxHp / 100);
        }
    }

    public void RestoreHull() => (Hp, UpdateDate) = (MaxHp / 100, SharedManager.CurrentTime());
}
