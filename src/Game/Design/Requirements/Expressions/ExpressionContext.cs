namespace Quorvane.Game;

/// <summary>The variables that a parsed expression names.</summary>
public sealed class ExpressionContext
{
    private readonly Dictionary<string, ExpressionVariable> variables = [];

    public ExpressionContext(bool aAddDefaultConstants = true)
    {
        if (!aAddDefaultConstants) return;
        this["e"].Set(Math.E);
        this["pi"].Set(Math.PI);
        this["r2d"].Set(180 / Math.PI);
        this["d2r"].Set(Math.PI / 180);
    }

    public IEnumerable<ExpressionVariable> Variables => variables.Values;

    public ExpressionVariable this[string name] => GetVariable(name);

    public ExpressionVariable? FindVariable(string name) => variables.GetValueOrDefault(name);

    /// <summary>
    /// The variable of this name. It is made when it is first asked for, and has no value until one is set.
    /// </summary>
    public ExpressionVariable GetVariable(string name)
    {
        if (!variables.TryGetValue(name, out var variable))
        {
            variable = new ExpressionVariable(name);
            variables[name] = variable;
        }
        return variable;
    }
}
