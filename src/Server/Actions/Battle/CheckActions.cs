using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lets clients run battles again and compare them with the server's own run.</summary>
internal static class CheckActions
{
    /// <summary>The next finished battle that nobody has checked.</summary>
    [Action("/BattleService/GetUnsyncBattle2")]
    [Action("/BattleService/GetUnsyncBattle")]
    public static Reply Next(Ask ask)
    {
        CheckRight(ask);
        var last = ask.World.All<CheckedBattle>(World.Shared).LastOrDefault()?.CheckedBattleId ?? 0;
        return ask.World.Next<QVBattle>(World.Shared, last, static battle => battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Playing)) is { } next
            ? new Reply("GetUnsyncBattle") { next } : throw new Refusal("There is no battle to check.");
    }

    [Action("/BattleService/VerifyBattle2")]
    public static Reply Verify(Ask ask)
    {
        CheckRight(ask);
        ask.World.Save(World.Shared, new CheckedBattle
        {
            CheckedBattleId = Fights.Find(ask, ask.Int("battleId")).BattleId, OutcomeType = ask.Enum<OutcomeType>("clientOutcomeType"), EndFrame = ask.Int("clientEndFrame"),
            SyncStatus = ask.Enum<SyncStatus>("syncStatus"), Entity = ask.Enum<BattleSyncEntity>("battleSyncEntity"), Error = ask.Enum<SyncErrorType>("syncErrorType"), Description = ask.Text("description", ""),
        });
        return [];
    }

    /// <summary>A battle as the server sees it before a frame. Only this machine can ask.</summary>
    [Action("/BattleService/RunFrame", Open = true)]
    public static Reply RunFrame(Ask ask)
    {
        var (battle, frame, judge, version) = (Fights.Find(ask, ask.Int("battleId")), ask.Int("frameNumber"), ask.World.Judge, ask.World.Designs.Settings.ServerSettingVersion);
        if (battle.OutcomeType is OutcomeType.Waiting or OutcomeType.Playing) throw new Refusal("This battle hasn't ended.");
        var text = battle.Serialize();
        return new Reply { ask.Beforehand($"frame {frame} of {battle.BattleId}", () => judge.Frame(text, frame, version), Desk.Frames) };
    }

    private static void CheckRight(Ask ask)
    {
        if (ask.Player.UserType != UserType.SyncUser) throw new Refusal("This action is unknown.");
    }
}
