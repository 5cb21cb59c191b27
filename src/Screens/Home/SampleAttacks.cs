using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What other captains did to the player in the meantime.</summary>
public static class SampleAttacks
{
    /// <summary>Two attacks, one of them in vain.</summary>
    public static void AddToLog()
    {
        foreach (var battle in (QVBattle[])
        [
            One(1, "Pell", OutcomeType.DefenderWon), One(2, "Ooma", OutcomeType.AttackerWon)
        ])
            BattleManager.Instance.ParseBattleToCollection(battle.Serialize());
    }

    /// <summary>An attack as many hours ago as its id says.</summary>
    public static QVBattle One(int id, string captain, OutcomeType outcome)
    {
        var date = SharedManager.CurrentTime().AddHours(-id);
        return new QVBattle
        {
            BattleId = id, RandomSeed = id, OutcomeType = outcome, BattleType = BattleType.PVP,
            AttackingShipName = captain, BattleDate = date, BattleEndDate = date,
            DefendingUserId = UserManager.Instance.user.Id, DefendingShipId = ShipManager.Instance.PlayerShip!.ShipId,
            DefenderWinRewardsString = "mineral:200|gas:100",
        };
    }
}
