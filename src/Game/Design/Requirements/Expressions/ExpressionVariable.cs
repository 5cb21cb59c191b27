namespace Quorvane.Game;

/// <summary>A value that expressions name.</summary>
public sealed class ExpressionVariable(string name) : ValueProvider
{
    public string Name { get; } = name;

    public override string ToString() => Name;
}
