namespace Quorvane.Game;

/// <summary>All that one action has reserved.</summary>
public sealed class ClientReserveObjects(string key)
{
    public string Key { get; } = key;
    public List<ClientReserveObjectElement> ClientReserveObjectElements { get; } = [];
}
