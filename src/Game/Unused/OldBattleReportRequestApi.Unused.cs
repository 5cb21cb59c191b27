namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public class OldBattleReportRequestApi : BattleRequestApi
{
    public OldBattleReport? battleReport { get; set; }
    public string? manualCommands { get; set; }

    public override string ToJson() => EncryptedJson.Write(base.ToJson());
    public static OldBattleReportRequestApi FromJson(string json) =>
        EncryptedJson.Read<OldBattleReportRequestApi>(json);
}
