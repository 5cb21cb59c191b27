using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A player's order in the practice store. Never leaves the server.</summary>
internal sealed class StoreOrder : QVObject
{
    public const string Credited = "credited";

    public int StoreOrderId { get; set; }
    public string ProductId { get; set; } = "";
    public int PromotionDesignId { get; set; }

    /// <summary>The game's own key, with which it resumes the order.</summary>
    public string Key { get; set; } = "";
    public DateTime Date { get; set; }

    /// <summary>The hash of the secret that is the receipt.</summary>
    public string SecretHash { get; set; } = "";

    /// <summary>The part of the week's limit that the order takes.</summary>
    public int Cents { get; set; }

    /// <summary>
    /// The result of the order, which never changes once it is set: <see cref="Credited"/>, or the number of the error.
    /// </summary>
    public string Verdict { get; set; } = "";
}
