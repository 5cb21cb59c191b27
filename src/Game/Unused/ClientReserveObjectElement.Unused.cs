/*
 * Ties an object to the amount reserved on it. The target stays fixed, while the amount can
 * change.
 */
namespace Quorvane.Game;

public sealed class ClientReserveObjectElement(IReserveObject target, decimal value)
{
    internal readonly IReserveObject _reserveObjectTarget = target;

    public string ObjectId { get; } = target.ObjectId;
    public decimal ReserveValue { get; set; } = value;
}
