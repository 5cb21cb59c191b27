using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Tells the server about the present battle and its end.</summary>
public partial class BattleManager
{
    /// <summary>The last orders that the server hasn't confirmed.</summary>
    [PerSession] private static partial (int BattleId, string Commands) unanswered { get; set; }

    /// <summary>Picks up an unfinished battle that a login has found.</summary>
    internal static void Resume(QVBattle battle)
    {
        if (unanswered.BattleId == battle.BattleId && unanswered.Commands.Length > battle.Commands.Length)
            battle.Commands = unanswered.Commands;
        unfinalizedBattle = battle;
    }

    /// <summary>Sends the log of commands to the server, in case the battle is cut off.</summary>
    public void SendCommandsToServer(int battleId, string manualCommands)
    {
        QVSDebug.LogWarning(manualCommands);
        if (manualCommands.Length == 0) return;
        Call("/BattleService/UpdateManualCommands").With("battleId", battleId)
            .Json(new BattleReportRequestApi { manualCommands = manualCommands }).Token()
            .Failed(failure => Remember(failure, battleId, manualCommands)).Send();
    }

    /// <summary>Ends a battle that was fought. The server runs it again, and answers with its rewards.</summary>
    public void FinaliseBattle(QVBattle battle, int attackingShipHp, string manualCommands, string? clientResultString,
        bool evaluateBattleReport, QVSDownloadCompletionHandler? endAction)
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
            if (CurrentPlayer.Instance.ShipLevel >= Constant.MinShipLevelForSeason
                    && battle.BattleType != BattleType.Friendly)
                TaskManager.Instance.EvaluateBattleReport(report, isReplayValidation: false);
        }
        var path = Newest("/BattleService/FinaliseBattle15", "/BattleService/FinaliseBattle14");
        Call(path).With("battleId", battle.BattleId).With("clientOutcomeType", (int)battle.OutcomeType)
            .With("clientEndFrame", endFrame)
            .With("clientResultString", clientResultString).With("attackingShipHp", attackingShipHp)
            .With("checksum", checksum)
            .With("clientVersion", typeof(BattleManager).Assembly.GetName().Version).Body(() => Packed(body)).Token()
            .Once().Secure()
            .Lost(static (error, status) => status == 0 ? error : $"(BattleManager:FinaliseBattle) ({status}) {error}")
            .Read<QVMainShip>("Ship", ShipManager.Instance.TakeNewest).Read<QVUser>("User", TakePlayer)
            .Read<QVAlliance>("Alliance", AllianceManager.Instance.TakeFleet)
            .ReadText("Researches", ResearchManager.Instance.ParseResearches)
            .Read<QVMissionEvent>("MissionEvent", MissionManager.Instance.ParseCompletedMissionEvent)
            .ReadText("StarSystemMarkers", TakeMarkers)
            .Refused<QVMainShip>("Ship", ShipManager.Instance.TakeNewest).Refused<QVUser>("User", TakePlayer)
            .Then(() =>
            {
                Log.Info($"Battle {battle.BattleId} successfully finalized!");
                // A login after the battle may have brought attacks that the player hasn't seen yet.
                if (battle.BattleDate > UserManager.Instance.user.LastLoginDate) MarkLogSeen();
                // Statistics count every end here, even one without an error. The call itself reports failures to them.
                AnalyticsHelper.LogServerError(path, error: null);
                Report();
            })
            .Failed(failure =>
            {
                Log.Warning($"Battle {battle.BattleId} failed to finalize: {failure.Message}");
                Remember(failure, battle.BattleId, manualCommands);
                Report();
            })
            .Send(endAction);

        void Report()
        {
            if (Configuration.BattlePassProgressUIEnabled) GameController.CurrentUIManager?.BattlePassProgressUpdate();
            AnalyticsHelper.LogEvent("battle_finalized", ("battle_id", battle.BattleId), ("final_hp", attackingShipHp));
        }
    }

    /// <summary>Takes over the player's new values. The rank is asked for separately, now and then.</summary>
    private static void TakePlayer(QVUser player)
    {
        AllianceManager.TakeRank(player.Id, player.AllianceMembership);
        player.UserRanking = UserManager.Instance.user.UserRanking;
        UserManager.Instance.Replace(player);
    }

    /// <summary>Takes over markers on the map. A star that was won may have drones at work from now on.</summary>
    private static void TakeMarkers(string xml)
    {
        var drones = GalaxyManager.Instance.ParseSystemMarkers(xml, returnOnlyNew: true)
            .Count(static marker => marker.MarkerType == MarkerType.Mining);
        if (drones > 0) AnalyticsHelper.LogEvent("deploy_drone", "amount", drones);
    }

    /// <summary>Keeps the orders of a battle if the server hasn't answered.</summary>
    private static void Remember(QVServerMessage failure, int battleId, string commands)
    {
        if (failure.HasNoAnswer) unanswered = (battleId, commands);
    }

    /// <summary>Packs the report for servers that want it packed instead of encrypted.</summary>
    private static HttpContent Packed(BattleReportRequestApi result)
    {
        if (!SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseFinaliseBattleDataCompression))
            return new StringContent(result.ToJson(), Encoding.UTF8, "application/json");
        var content = new ByteArrayContent(PackedData.Pack(Encoding.UTF8.GetBytes(result.ToJsonNonEncrypted64())));
        content.Headers.ContentType = new("application/json");
        content.Headers.ContentEncoding.Add(PackedData.Name);
        return content;
    }

    /// <summary>
    /// A checksum that also covers the designs that decide battles. On a device with changed designs it differs.
    /// </summary>
    public static string FinaliseChecksumWithDesigns(QVBattle battle, int shipHp, int endFrame)
    {
        unchecked
        {
            var missiles = 0;
            var rooms = 0;
            var crew = 0;
            foreach (var d in DesignTables.MissileDesigns.All)
                missiles += Sum(d.SystemDamage, d.HullDamage, d.CharacterDamage) + d.EMPLength;
            foreach (var d in DesignTables.RoomDesigns.All) rooms += d.ReloadTime + d.DefaultDefenceBonus;
            foreach (var d in DesignTables.CharacterDesigns.All)
            {
                crew += Sum(d.Attack, d.FinalAttack, d.Repair, d.FinalRepair, d.Pilot, d.Engine, d.Science, d.Weapon,
                    d.Research, d.SpecialAbilityArgument,
                    d.FinalPilot, d.FinalEngine, d.FinalScience, d.FinalWeapon, d.FinalResearch) + (int)d.Hp
                        + (int)d.SpecialAbilityFinalArgument + (int)d.FinalHp;
            }
            var about = $"{missiles}{crew}{rooms}{battle.BattleId}{battle.AttackingShipId}{battle.DefendingShipId}";
            var result = $"{Login.AccessToken}{shipHp}{endFrame}{Configuration.ChecksumKey}";
            return (about + result).OskwellEncryptString();
        }
    }

    /// <summary>Sends the outcome of the battle as the defender's game has seen it.</summary>
    public void VerifyReplayBattle(QVBattle battle, OutcomeType outcome, int endFrame) =>
        Call("/BattleService/VerifyReplayBattle").With("battleId", battle.BattleId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey)
            .With("defendingClientOutcomeType", (int)outcome).With("defendingClientEndFrame", endFrame).Token().Post()
            .Send();

    private static int Sum(params ReadOnlySpan<double> values)
    {
        var sum = 0;
        foreach (var value in values) sum = unchecked(sum + value.ConvertTo3DigitInt());
        return sum;
    }
}
