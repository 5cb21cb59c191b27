using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Tells the server of the battle that runs or has ended.</summary>
public partial class BattleManager
{
    /// <summary>Orders that the server may not know: nobody answered when it was told.</summary>
    [PerSession] private static partial (int BattleId, string Commands) unanswered { get; set; }

    /// <summary>A login found a battle without an end.</summary>
    internal static void Resume(QVBattle battle)
    {
        if (unanswered.BattleId == battle.BattleId && unanswered.Commands.Length > battle.Commands.Length) battle.Commands = unanswered.Commands;
        unfinalizedBattle = battle;
    }

    /// <summary>Keeps the log of commands at hand, should the battle be cut off.</summary>
    public void SendCommandsToServer(int battleId, string manualCommands)
    {
        QVSDebug.LogWarning(manualCommands);
        if (manualCommands.Length == 0) return;
        Call("/BattleService/UpdateManualCommands").With("battleId", battleId).Json(new BattleReportRequestApi { manualCommands = manualCommands }).Token()
            .Failed(failure => Remember(failure, battleId, manualCommands)).Send();
    }

    /// <summary>Ends a battle that was fought. The server fights it again and answers with what it brought.</summary>
    public void FinaliseBattle(QVBattle battle, int attackingShipHp, string manualCommands, string? clientResultString, bool evaluateBattleReport, QVSDownloadCompletionHandler? endAction)
    {
        QVSDebug.LogWarning(manualCommands);
        var endFrame = Math.Max(battle.BattleEndFrame, 1);
        var checksum = FinaliseChecksumWithDesigns(battle, attackingShipHp, endFrame);
        AlertController.notificationsCanStack = true;
        var body = new BattleReportRequestApi { manualCommands = manualCommands, z = checksum };
        if (evaluateBattleReport && currentBattleReport is { } report)
        {
            body.battleReport = report;
            if (Configuration.Instance.TestMode) report.RunTestValues();
            if (CurrentPlayer.Instance.ShipLevel >= Constant.MinShipLevelForSeason && battle.BattleType != BattleType.Friendly) TaskManager.Instance.EvaluateBattleReport(report, false);
        }
        var path = Newest("/BattleService/FinaliseBattle15", "/BattleService/FinaliseBattle14");
        Call(path).With("battleId", battle.BattleId).With("clientOutcomeType", (int)battle.OutcomeType)
            .With("clientEndFrame", endFrame)
            .With("clientResultString", clientResultString).With("attackingShipHp", attackingShipHp).With("checksum", checksum)
            .With("clientVersion", typeof(BattleManager).Assembly.GetName().Version).Body(() => Packed(body)).Token().Once().Secure()
            .Lost(static (error, status) => status == 0 ? error : $"(BattleManager:FinaliseBattle) ({status}) {error}")
            .Read<QVMainShip>("Ship", ShipManager.Instance.TakeNewest).Read<QVUser>("User", TakePlayer).Read<QVAlliance>("Alliance", AllianceManager.Instance.TakeFleet).ReadText("Researches", ResearchManager.Instance.ParseResearches)
            .Read<QVMissionEvent>("MissionEvent", MissionManager.Instance.ParseCompletedMissionEvent)
            .ReadText("StarSystemMarkers", TakeMarkers)
            .Refused<QVMainShip>("Ship", ShipManager.Instance.TakeNewest).Refused<QVUser>("User", TakePlayer)
            .Then(() =>
            {
                Log.Info($"Battle {battle.BattleId} successfully finalized!");
                // A login after the battle may have brought attacks that the player hasn't seen yet.
                if (battle.BattleDate > UserManager.Instance.user.LastLoginDate) MarkLogSeen();
                // The player has heard of a failure already. Statistics count every end, also one without an error.
                AnalyticsHelper.LogServerError(path, null);
                Tell();
            })
            .Failed(failure =>
            {
                Log.Warning($"Battle {battle.BattleId} failed to finalize: {failure.Message}");
                Remember(failure, battle.BattleId, manualCommands);
                Tell();
            })
            .Send(endAction);

        void Tell()
        {
            if (Configuration.BattlePassProgressUIEnabled) GameController.CurrentUIManager?.BattlePassProgressUpdate();
            AnalyticsHelper.LogEvent("battle_finalized", ("battle_id", battle.BattleId), ("final_hp", attackingShipHp));
        }
    }

    /// <summary>The rank is asked for by itself, now and then.</summary>
    private static void TakePlayer(QVUser player)
    {
        player.UserRanking = UserManager.Instance.user.UserRanking;
        UserManager.Instance.Replace(player);
    }

    /// <summary>A won star may have drones at work from now on.</summary>
    private static void TakeMarkers(string xml)
    {
        var drones = GalaxyManager.Instance.ParseSystemMarkers(xml, returnOnlyNew: true).Count(static marker => marker.MarkerType == MarkerType.Mining);
        if (drones > 0) AnalyticsHelper.LogEvent("deploy_drone", "amount", drones);
    }

    private static void Remember(QVServerMessage failure, int battleId, string commands)
    {
        if (failure.HasNoAnswer) unanswered = (battleId, commands);
    }

    /// <summary>Some servers want the report packed in place of enciphered.</summary>
    private static HttpContent Packed(BattleReportRequestApi result)
    {
        if (!SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseFinaliseBattleDataCompression)) return new StringContent(result.ToJson(), Encoding.UTF8, "application/json");
        var content = new ByteArrayContent(PackedData.Pack(Encoding.UTF8.GetBytes(result.ToJsonNonEncrypted64())));
        content.Headers.ContentType = new("application/json");
        content.Headers.ContentEncoding.Add(PackedData.Name);
        return content;
    }

    /// <summary>Covers the designs that decide battles, too: whoever changed them has another value.</summary>
    public static string FinaliseChecksumWithDesigns(QVBattle battle, int shipHp, int endFrame)
    {
        unchecked
        {
            var missiles = 0;
            var rooms = 0;
            var crew = 0;
            foreach (var d in DesignTables.MissileDesigns.All) missiles += Sum(d.SystemDamage, d.HullDamage, d.CharacterDamage) + d.EMPLength;
            foreach (var d in DesignTables.RoomDesigns.All) rooms += d.ReloadTime + d.DefaultDefenceBonus;
            foreach (var d in DesignTables.CharacterDesigns.All)
            {
                crew += Sum(d.Attack, d.FinalAttack, d.Repair, d.FinalRepair, d.Pilot, d.Engine, d.Science, d.Weapon, d.Research, d.SpecialAbilityArgument,
                    d.FinalPilot, d.FinalEngine, d.FinalScience, d.FinalWeapon, d.FinalResearch) + (int)d.Hp + (int)d.SpecialAbilityFinalArgument + (int)d.FinalHp;
            }
            return $"{missiles}{crew}{rooms}{battle.BattleId}{battle.AttackingShipId}{battle.DefendingShipId}{Login.AccessToken}{shipHp}{endFrame}{Configuration.ChecksumKey}".OskwellEncryptString();
        }
    }

    /// <summary>Tells how the defender's game saw the battle.</summary>
    public void VerifyReplayBattle(QVBattle battle, OutcomeType outcome, int endFrame) =>
        Call("/BattleService/VerifyReplayBattle").With("battleId", battle.BattleId).Checked(ServerCall.Time, Configuration.ChecksumKey)
            .With("defendingClientOutcomeType", (int)outcome).With("defendingClientEndFrame", endFrame).Token().Post().Send();

    private static int Sum(params ReadOnlySpan<double> values)
    {
        var sum = 0;
        foreach (var value in values) sum = unchecked(sum + value.ConvertTo3DigitInt());
        return sum;
    }
}
