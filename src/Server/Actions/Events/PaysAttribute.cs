namespace Quorvane.Server;

/// <summary>
/// Marks what gives one player of a <see cref="Lot"/> the prize of the
/// place: <c>static void Pay(Ask ask, Lot lot, int player, int rank)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class PaysAttribute(LotKind kind) : Attribute
{
    public LotKind Kind { get; } = kind;
}
