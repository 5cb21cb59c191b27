using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Fights of the crew alone. The game reports how they end; it chooses the fighters once, and only they can win.
/// </summary>
internal static class Adventures
{
    /// <summary>The mission step of an adventure's battle; null for all other battles.</summary>
    public static QVMissionEvent? StepOf(QVBattle battle) =>
        Missions.Find(battle.MissionEventId) is { MissionEventType: MissionEventType.Adventure } step ? step : null;

    /// <summary>Takes today's crew into an adventure that was waiting and is now resumed.</summary>
    public static void Renew(Ask ask, QVBattle battle)
    {
        if (battle.OutcomeType != OutcomeType.Waiting || StepOf(battle) == null) return;
        Fights.PictureAttacker(ask, battle);
        battle.BattleDate = ask.Now;
        Fights.Keep(ask, battle);
    }

    /// <summary>
    /// Begins an adventure with the first selection. From now on the attempt is used up, whatever else this call does.
    /// </summary>
    public static void Begin(Ask ask, QVBattle battle, string orders)
    {
        if (battle.OutcomeType != OutcomeType.Waiting) return;
        var chosen = Selected(orders);
        if (chosen.Count is < 1 or > AdventureBattle.MaxCrew || !chosen.TrueForAll(id =>
            ask.Ship.QVMainCharacters.Any(member => member.CharacterId == id && CanFight(ask, member))))
            throw new Refusal("Choose up to three of your crew.", ErrorCode.Warning);
        battle.Commands = orders;
        battle.OutcomeType = OutcomeType.Playing;
        battle.BattleDate = ask.Now;
        Missions.Attempt(ask, battle);
        Fights.Keep(ask, battle);
        ask.Commit();
    }

    /// <summary>A win needs survivors, all of them chosen before. A repeat pays nothing.</summary>
    public static void End(Ask ask, QVBattle battle, QVMissionEvent step, string orders)
    {
        if (battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Playing)) return;
        battle.ClientOutcomeType = ask.Enum<OutcomeType>("clientOutcomeType");
        // A player who gives up before choosing anybody has lost all the same.
        if (battle.OutcomeType == OutcomeType.Waiting)
        {
            if (battle.ClientOutcomeType == OutcomeType.AttackerWon) Begin(ask, battle, orders);
            else Missions.Attempt(ask, battle);
        }
        var chosen = Selected(battle.Commands);
        var survivors = ask.Text("clientResultString", "").Length > 0 ? ask.Ids("clientResultString") : [];
        var hasWon = battle.ClientOutcomeType == OutcomeType.AttackerWon && survivors.Count > 0
            && survivors.TrueForAll(chosen.Contains);
        battle.OutcomeType = hasWon ? OutcomeType.AttackerWon : OutcomeType.DefenderWon;
        battle.BattleEndDate = ask.Now;
        if (hasWon)
            MissionPay.Win(ask, battle, step,
                ask.Ship.QVMainCharacters.Where(member => survivors.Contains(member.CharacterId)).ToList());
        Fights.Keep(ask, battle);
    }

    private static List<int> Selected(string orders) =>
        [.. QVCommand.ReadLog(orders).Where(static order => order.CommandType == BattleCommandType.SelectCharacter)
            .Select(static order => order.CharacterId).Distinct()];

    private static bool CanFight(Ask ask, QVMainCharacter member) =>
        member.RoomId != 0 && member.AvailableDate <= ask.Now;
}
