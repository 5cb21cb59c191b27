namespace Quorvane.Game;

/// <summary>How a payment or a conversion ended.</summary>
public sealed class ServerPurchase
{
    /// <summary>None on success.</summary>
    public QVServerMessage? error;

    /// <summary>Only shown so far: the caller's own request has to ask for the conversion.</summary>
    public bool useVorazirConversion;
}
