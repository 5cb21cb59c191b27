namespace Quorvane.Game;

/// <summary>Data that goes to the store with a purchase, and comes back with its receipt.</summary>
public class IAPPayload : BaseApi
{
    public int userId { get; set; }
    public int promotionDesignId { get; set; }

    public override string ToJson() => EncryptedJson.Write(base.ToJson());
    public static IAPPayload FromJson(string json) => EncryptedJson.Read<IAPPayload>(json);
}
