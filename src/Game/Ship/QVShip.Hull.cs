namespace Quorvane.Game;

/// <summary>Hull, shield and power. All in hundredths unless stated otherwise.</summary>
public partial class QVShip
{
    private const int Hundredths = 100;

    private double? bonusHp;

    /// <summary>The hull as a battle changes it.</summary>
    [NotXml] public double ConvertedHp { get; set; }

    /// <summary>The hull at <see cref="UpdateDate"/>. It repairs itself from then on.</summary>
    [NotXml] public double InitialHP { get; set; }

    /// <summary>
    /// What hull rooms add, including stored ones. It is read with each change of the hull, so it is cached.
    /// </summary>
    public double BonusHp => bonusHp ??= Hundredths * Rooms.Where(static room => room.RoomType == RoomType.Hull)
        .Sum(static room => (double)room.RoomDesign!.Capacity);

    /// <summary>Has <see cref="BonusHp"/> counted again after a hull room was built, changed or stored.</summary>
    public void ClearBonusHpCache() => bonusHp = null;

    public double MaxHp => (ShipDesign?.Hp ?? 0) + BonusHp;

    /// <summary>In whole points: the hull regains one every <see cref="ShipDesign.RepairTime"/> seconds.</summary>
    public double ShipCurrentHP => HpAt(SharedManager.CurrentTime());

    public string? HullObstacle => ShipCurrentHP < 1
        ? "Your ship is in a critical state! Please repair your ship first before going into battle."
        : null;

    public string? RepairObstacle =>
        ShipCurrentHP < MaxHp / Hundredths ? null : "You can't use this item currently as your ship's HP is full!";

    public double MaxShield => Hundredths * WorkingShields().Sum(static room => (double)room.RoomDesign!.Capacity);

    /// <summary>In whole units.</summary>
    public virtual int MaxPower => CalculateMaxPower();

    public int CalculateMaxPower() =>
        Rooms.Where(static room => room.RoomType == RoomType.Reactor && IsWorking(room))
            .Sum(static room => (int)Math.Floor(room.MaxHp / Hundredths));

    /// <summary>In whole points.</summary>
    public double HpAt(DateTime now)
    {
        if (ShipDesign is not { } design) return 0;
        var mended = design.RepairTime > 0 && now > UpdateDate
            ? (now - UpdateDate).TotalSeconds / design.RepairTime * Hundredths
            : 0;
        return Math.Max(0, Math.Min(InitialHP + mended, MaxHp)) / Hundredths;
    }

    /// <summary>In premium currency: one for each point that is missing.</summary>
    public int RepairPrice(DateTime now) => (int)Math.Ceiling(MaxHp / Hundredths - HpAt(now));

    /// <summary>Repairs the hull completely.</summary>
    public void RestoreHull()
    {
        Hp = MaxHp / Hundredths;
        UpdateDate = SharedManager.CurrentTime();
    }

    private IEnumerable<QVRoom> WorkingShields() =>
        Rooms.Where(static room => room.RoomType == RoomType.Shield && room.RoomStatus == RoomStatus.Normal);
}
