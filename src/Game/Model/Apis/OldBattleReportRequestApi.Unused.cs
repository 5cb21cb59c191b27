/*
 * Carries an old battle report and manual commands; ToJson passes the finished JSON through
 * EncipheredJson, and FromJson reads that form back.
 */
namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public class OldBattleReportRequestApi : BattleRequestApi
{
    public OldBattleReport? battleReport { get; set; }
    public string? manualCommands { get; set; }

    public override string ToJson() => EncipheredJson.Write(base.ToJson());
    public static OldBattleReportRequestApi FromJson(string json) =>
        EncipheredJson.Read<OldBattleReportRequestApi>(json);
}
