using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a player ordered in the practice store. Never leaves the server.</summary>
internal sealed class StoreOrder : QVObject
{
    public int StoreOrderId { get; set; }
    public string ProductId { get; set; } = "";
    public int PromotionDesignId { get; set; }

    /// <summary>The game's own, by which it takes the order up again.</summary>
    public string Key { get; set; } = "";
    public DateTime Date { get; set; }

    /// <summary>Of the secret that is the receipt.</summary>
    public string SecretHash { get; set; } = "";

    /// <summary>How much of the week's limit it takes.</summary>
    public int Cents { get; set; }

    /// <summary>Once there is a verdict it stays: "credited", or the number of the error.</summary>
    public string Verdict { get; set; } = "";
}
