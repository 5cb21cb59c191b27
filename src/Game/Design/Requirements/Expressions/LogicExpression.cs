namespace Quorvane.Game;

/// <summary>A parsed condition. It can be evaluated any number of times, with new values for its variables.</summary>
public sealed class LogicExpression(ILogicResult expressionTree, ExpressionContext context) : ILogicResult
{
    public ILogicResult expressionTree { get; } = expressionTree;
    public ExpressionContext Context { get; } = context;
    public ExpressionVariable this[string name] => Context[name];

    public bool GetResult() => expressionTree.GetResult();
}
