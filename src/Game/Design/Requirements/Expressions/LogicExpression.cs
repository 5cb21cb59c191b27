namespace Quorvane.Game;

/// <summary>A parsed condition. Its variables can be set, and it evaluated, as often as wanted.</summary>
public sealed class LogicExpression(ILogicResult expressionTree, ExpressionContext context) : ILogicResult
{
    public ILogicResult expressionTree { get; } = expressionTree;
    public ExpressionContext Context { get; } = context;
    public ExpressionVariable this[string name] => Context[name];

    public bool GetResult() => expressionTree.GetResult();
}
