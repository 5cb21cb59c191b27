/*
 * Groups reservations by the key of their action, as signed amounts: negative for what goes out,
 * positive for what comes in. An object's total is summed over the groups, and releasing a key
 * drops its whole group. Both kinds of change are reported to the objects first and then to the
 * registered handler.
 */
namespace Quorvane.Game;

/// <summary>
/// Keeps what running actions take and bring, so that an amount isn't spent twice while the server is working. Not used
/// by the game.
/// </summary>
public class ClientReserveObjectsHandlerBase
{
    private readonly Dictionary<string, ClientReserveObjects> _clientReservedObjects = [];
    private IClientReserveObjectDelegate? _handler;

    /// <summary>
    /// Only one handler is kept: a new one replaces the former, and null ends the reports.
    /// </summary>
    public void RegisterClientReserveObjectDelegate(IClientReserveObjectDelegate? d) => _handler = d;

    /// <summary>
    /// The value becomes a decimal before it is negated, so that even the smallest long doesn't
    /// overflow.
    /// </summary>
    public ClientReserveObjects? ReserveOutgoingObjectValue(IReserveObject? obj, string key, long value,
        bool replaceIfExists) =>
            ReserveClientObjects(obj, key, -(decimal)value, replaceIfExists);

    public ClientReserveObjects? ReserveIncomingObjectValue(IReserveObject? obj, string key, long value,
        bool replaceIfExists) =>
            ReserveClientObjects(obj, key, value, replaceIfExists);

    public ClientReserveObjects? ReserveClientObjects(IReserveObject? obj, string key, decimal value,
        bool replaceIfExists)
    {
        if (obj == null) return null;
        if (!_clientReservedObjects.TryGetValue(key, out var group))
        {
            group = new ClientReserveObjects(key);
            _clientReservedObjects[key] = group;
        }
        // An object that hasn't existed before gets an element of its own each time, without a
        // search by id.
        var element = obj.HasExisted ? group.ClientReserveObjectElements.Find(e => e.ObjectId == obj.ObjectId) : null;
        // With 30 outgoing already reserved under this key, another 20 makes -50, or -20 if it
        // replaces.
        if (element == null) group.ClientReserveObjectElements.Add(new ClientReserveObjectElement(obj, value));
        else element.ReserveValue = replaceIfExists ? value : element.ReserveValue + value;

        obj.OnReserveObjectUpdate();
        OnClientReserveObjectsUpdate(obj);
        return group;
    }

    public decimal GetReservedObjectValue(IReserveObject obj) =>
        _clientReservedObjects.Values.SelectMany(group => group.ClientReserveObjectElements)
            .Where(e => e.ObjectId == obj.ObjectId).Sum(e => e.ReserveValue);

    public void ReleaseClientReserveObject(string key)
    {
        // The group is removed before its objects are told, so a total they ask for no longer
        // counts it. An unknown key reports nothing.
        if (!_clientReservedObjects.Remove(key, out var group)) return;
        foreach (var element in group.ClientReserveObjectElements) element._reserveObjectTarget.OnReserveObjectUpdate();
        OnClientReserveObjectsUpdate(obj: null);
    }

    public void OnClientReserveObjectsUpdate(IReserveObject? obj) => _handler?.OnClientReserveObjectsUpdate(obj);
}
