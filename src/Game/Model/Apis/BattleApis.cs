using System.Text.Json;

namespace Quorvane.Game;

public class BattleRequestApi : BaseApi;

/// <summary>A record that travels enciphered: its JSON through the payload cipher, then once more as Base64.</summary>
public static class EncipheredJson
{
    public static string Write(string json) => json.GenerateEncryptedJSON().EncodeBase64String();

    public static T Read<T>(string text) where T : class, new()
    {
        var json = text.DecodeFromBase64String().DecryptEncryptedJSON();
        return json.Length > 0 ? Jsonable.FromJson<T>(json) : throw new JsonException("The payload can't be deciphered.");
    }
}

/// <summary>A finished battle: its report, its manual commands and a check value.</summary>
public class BattleReportRequestApi : BattleRequestApi
{
    public BattleReport? battleReport { get; set; }
    public string? manualCommands { get; set; }
    public string? z { get; set; }

    public override string ToJson() => EncipheredJson.Write(ToJsonBase());
    public string ToJsonBase() => base.ToJson();
    public string ToJsonNonEncrypted64() => ToJsonBase().EncodeBase64String();

    public static BattleReportRequestApi FromJson(string json) => EncipheredJson.Read<BattleReportRequestApi>(json);
    public static BattleReportRequestApi FromJsonNonEncrypted64(string json) => FromJson<BattleReportRequestApi>(json.DecodeFromBase64String());
}

public class OldBattleReportRequestApi : BattleRequestApi
{
    public OldBattleReport? battleReport { get; set; }
    public string? manualCommands { get; set; }

    public override string ToJson() => EncipheredJson.Write(base.ToJson());
    public static OldBattleReportRequestApi FromJson(string json) => EncipheredJson.Read<OldBattleReportRequestApi>(json);
}

/// <summary>Goes through the store with a purchase and comes back with its receipt.</summary>
public class IAPPayload : BaseApi
{
    public int userId { get; set; }
    public int promotionDesignId { get; set; }

    public override string ToJson() => EncipheredJson.Write(base.ToJson());
    public static IAPPayload FromJson(string json) => EncipheredJson.Read<IAPPayload>(json);
}
