namespace Quorvane.Game;

/// <summary>How a payment or a conversion ended.</summary>
public sealed class ServerPurchase
{
    /// <summary>Null on success.</summary>
    public QVServerMessage? error;

    /// <summary>The conversion is only shown so far: the caller's own request has to ask for it.</summary>
    public bool useVorazirConversion;
}
