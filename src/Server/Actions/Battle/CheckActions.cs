/*
 * Hands finished battles one at a time to a checking client, stores what that client's run came
 * to, and logs where it differs from the stored result. Next and Verify share their place through
 * the saved CheckedBattle records: Next searches above the newest one's battle id, and only Verify
 * adds to them here. RunFrame stands apart and computes the state of an ended battle before a
 * given frame.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lets clients run battles again and compare them with the server's own run.</summary>
internal static class CheckActions
{
    public const string RunFramePath = "/BattleService/RunFrame";

    /// <summary>
    /// The next finished battle that no client has checked. Adventures have only one ship, and battles from before an
    /// update may end differently now.
    /// </summary>
    [Action("/BattleService/GetUnsyncBattle2")]
    [Action("/BattleService/GetUnsyncBattle")]
    public static Reply Next(Ask ask)
    {
        CheckPermission(ask);
        // Without any record yet, the search starts above 0. Asking again before a Verify starts
        // from the same id, so reading alone skips nothing.
        var last = ask.World.Latest<CheckedBattle>(World.Shared, atMost: 1, wanted: []).FirstOrDefault();
        var since = ask.World.Designs.Settings.ReplayAvailableDate;
        return ask.World.Next<QVBattle>(World.Shared, above: last?.CheckedBattleId ?? 0, CanBeChecked) is { } next
            ? new Reply("GetUnsyncBattle") { next }
            : throw new Refusal("There is no battle to check.");

        bool CanBeChecked(QVBattle battle) => battle.BattleEndDate > since && battle is
        {
            // The length patterns also fail on null, so a battle lacking either ship's XML is
            // passed over.
            OutcomeType: not (OutcomeType.Waiting or OutcomeType.Playing),
            AttackingShipXml.Length: > 0, DefendingShipXml.Length: > 0
        };
    }

    [Action("/BattleService/VerifyBattle2")]
    public static Reply Verify(Ask ask)
    {
        CheckPermission(ask);
        var battle = Fights.Find(ask, ask.Int("battleId"));
        var seen = new CheckedBattle
        {
            CheckedBattleId = battle.BattleId, OutcomeType = ask.Enum<OutcomeType>("clientOutcomeType"),
            EndFrame = ask.Int("clientEndFrame"),
            SyncStatus = ask.Enum<SyncStatus>("syncStatus"), Entity = ask.Enum<BattleSyncEntity>("battleSyncEntity"),
            Error = ask.Enum<SyncErrorType>("syncErrorType"), Description = ask.Text("description", ""),
        };
        // Saved even when the results agree, because this record is what moves Next onward.
        ask.World.Save(World.Shared, seen);
        // Equal outcomes aren't enough: a win at frame 900 here and 901 there is logged too. The
        // battle itself stays unchanged.
        if (seen.SyncStatus is SyncStatus.Testing or SyncStatus.Failed
            || (seen.OutcomeType, seen.EndFrame) != (battle.OutcomeType, battle.BattleEndFrame))
            Log.Warning($"Battle {battle.BattleId} differs: {battle.OutcomeType} at {battle.BattleEndFrame} here, {seen.OutcomeType} at {seen.EndFrame} in the game that checked it. {Uri.UnescapeDataString(seen.Description)}");
        return [];
    }

    /// <summary>A battle as the server sees it before a frame. Only this machine can ask.</summary>
    [Action(RunFramePath, Open = true)]
    public static Reply RunFrame(Ask ask)
    {
        var battle = Fights.Find(ask, ask.Int("battleId"));
        var frame = ask.Int("frameNumber");
        var judge = ask.World.Judge;
        var version = ask.World.Designs.Settings.ServerSettingVersion;
        if (battle.OutcomeType is OutcomeType.Waiting or OutcomeType.Playing)
            throw new Refusal("This battle hasn't ended.");
        var text = battle.Serialize();
        // The first pass throws SlowWork here and the action runs again with the result. The name
        // holds frame and battle, the two inputs that vary by request.
        return new Reply
        {
            ask.Beforehand($"frame {frame} of {battle.BattleId}", () => judge.Frame(text, frame, version), Desk.Frames)
        };
    }

    private static void CheckPermission(Ask ask)
    {
        if (ask.Player.UserType != UserType.SyncUser) throw new Refusal("This action is unknown.");
    }
}
