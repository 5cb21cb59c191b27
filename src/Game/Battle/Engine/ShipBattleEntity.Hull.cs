using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The hull, in hundredths of the design's points.</summary>
public partial class ShipBattleEntity
{
    private const double LowHealth = 0.125;

    /// <summary>A third, rounded up, so that exactly a third counts, too.</summary>
    private const float CriticalReactorPercent = 33.333336f;
    private const float AlarmSeconds = 5;

    /// <summary>The hull's hit points; below 0 after a heavy last hit.</summary>
    [NotCopied]
    public double Hp
    {
        get => QVShip.ConvertedHp;
        set
        {
            QVShip.ConvertedHp = value;
            if (ShipReport is { } report) report.currentShipHp = Math.Max(0, value);
        }
    }

    public double MaxHp => QVShip.MaxHp;

    /// <summary>
    /// Whether a third or less of the reactors' hit points is left. The ship has no power to flee then.
    /// </summary>
    public static bool CheckReactorsCritical(ShipBattleEntity ship)
    {
        int left = 0, full = 0;
        foreach (var reactor in ship.GetRoomEntitiesWithPowerByCategoryAndRoomType(CategoryType.None, RoomType.Reactor,
            includeDestroyedRoom: true, callerID: 0, excludedRoomId: 0, ignoreMaxHp: false))
        {
            left += BattleMath.ToInt(reactor.Room!.Hp);
            full += BattleMath.ToInt(reactor.Room.MaxHp);
        }
        return full > 0 && left / (float)full <= CriticalReactorPercent / 100;
    }

    public void TakeDamage(int damage)
    {
        if (ShipReport is { } report) report.hullDamage += Math.Min(Hp, damage);
        Hp -= damage;
        var battle = BattleController.Instance!;
        battle.Hud.UpdateStatusUI(this);
        if (Hp > MaxHp * LowHealth) return;
        battle.Camera.StartLowHealthIndicator();
        if (Hp <= 0)
        {
            battle.Camera.StopLowHealthIndicator();
            if (CanBeRevived) Frames.Ending.AskToUseRevive(this);
            else Frames.Ending.ShipDestroyed(this);
        }
        else if (!Configuration.BattleAlarmDisabled && CurrentPlayer.Instance.Ship?.ShipId == QVShip.ShipId)
            AlertController.ShowTemporaryAlarm(AlarmSeconds);
    }

    /// <summary>Gives the ship its hull back after a revive item. The report keeps the hull that was lost.</summary>
    public void ReviveShip()
    {
        QVShip.ConvertedHp = MaxHp;
        QVShip.Hp = MaxHp / 100;
        BattleController.Instance!.Hud.UpdateStatusUI(this);
    }

    public void Defeated()
    {
        StopTweens();
        IsAlive = false;
        Hp = 0;
        QVShip.Hp = 0;
        QVShip.UpdateDate = SharedManager.CurrentTime();
        // A destroyed ship has no targets any more.
        foreach (var room in Rooms) room.ShowTargeted(isTargeted: false);
        ShipMoveOut();
        AnimateShipDefeatExplosionsNew();
    }

    /// <summary>Whether the ship can be saved by an item. Only attackers of missions may carry one.</summary>
    private bool CanBeRevived =>
        IsAttacker && Frames.CurrentBattle is { ChallengeDesignId: 0, BattleType: BattleType.PVE or BattleType.Mission }
        && ReviveItem != null;

    internal QVItem? ReviveItem => Array.Find(QVShip.Items,
        i => i.ShipId == QVShip.ShipId && i.ItemDesign?.ItemSubType == ItemSubType.Revive && i.Quantity > 0);
}
