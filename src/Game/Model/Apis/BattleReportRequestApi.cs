namespace Quorvane.Game;

/// <summary>A finished battle: its report, its manual commands and a check value.</summary>
public class BattleReportRequestApi : BattleRequestApi
{
    public BattleReport? battleReport { get; set; }
    public string? manualCommands { get; set; }
    public string? z { get; set; }

    public override string ToJson() => EncryptedJson.Write(ToJsonBase());
    public string ToJsonBase() => base.ToJson();
    public string ToJsonNonEncrypted64() => ToJsonBase().EncodeBase64String();

    /// <summary>The report encrypted with the password for tests. A real server can't read it.</summary>
    public string ToFakeJson() =>
        EncryptionHelper.Encrypt(ToJsonBase(), BuildSettings.Current.TestPassword).EncodeBase64String();

    public static BattleReportRequestApi FromJson(string json) => EncryptedJson.Read<BattleReportRequestApi>(json);
    public static BattleReportRequestApi FromJsonNonEncrypted64(string json) =>
        FromJson<BattleReportRequestApi>(json.DecodeFromBase64String());
}
