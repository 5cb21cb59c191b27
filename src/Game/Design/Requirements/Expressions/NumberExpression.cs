/*
 * Pairs the root of a number tree with the variables used to parse it, so that a caller can set
 * them and evaluate again.
 */
namespace Quorvane.Game;

/// <summary>A parsed number.</summary>
public sealed class NumberExpression(INumberProvider expressionTree, ExpressionContext context) : INumberProvider
{
    public INumberProvider expressionTree { get; } = expressionTree;
    public ExpressionContext Context { get; } = context;
    /// <summary>
    /// Asking for an unknown name adds a variable without a value.
    /// </summary>
    public ExpressionVariable this[string name] => Context[name];

    public double GetNumber() => expressionTree.GetNumber();
}
