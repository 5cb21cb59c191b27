namespace Quorvane.Game;

/// <summary>Something whose amount can be reserved before the server has answered.</summary>
public interface IReserveObject
{
    string ObjectId { get; }
    bool HasExisted { get; }
    void OnReserveObjectUpdate();
}

public interface IClientReserveObjectDelegate
{
    void OnClientReserveObjectsUpdate(IReserveObject? reserveObject);
}

public sealed class ClientReserveObjectElement(IReserveObject target, decimal value)
{
    internal readonly IReserveObject _reserveObjectTarget = target;

    public string ObjectId { get; } = target.ObjectId;
    public decimal ReserveValue { get; set; } = value;
}

/// <summary>What one action has reserved.</summary>
public sealed class ClientReserveObjects(string key)
{
    public string Key { get; } = key;
    public List<ClientReserveObjectElement> ClientReserveObjectElements { get; } = [];
}
