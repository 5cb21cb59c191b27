namespace Quorvane.Game;

/// <summary>A call of a function, which reads its parameters again each time.</summary>
public sealed class CustomFunction(Func<ParameterList, double> aFunc, ParameterList aParams) : INumberProvider
{
    public double GetNumber() => aFunc(aParams);
}
