namespace Quorvane.Game;

/// <summary>A variable in an expression.</summary>
public sealed class ExpressionVariable(string name) : ValueProvider
{
    public string Name { get; } = name;

    public override string ToString() => Name;
}
