using System.Globalization;

namespace Quorvane.Game;

/// <summary>Something that has a number. The text of a node is the expression that it was read from.</summary>
public interface INumberProvider
{
    double GetNumber();
}

public sealed class OperationAdd(params INumberProvider[] aInputs) : INumberProvider
{
    /// <summary>Sums within the sum are part of it.</summary>
    public IReadOnlyList<INumberProvider> inputs { get; } = [.. aInputs.SelectMany(static i => i is OperationAdd sum ? sum.inputs : [i])];

    public double GetNumber() => inputs.Sum(static i => i.GetNumber());

    public override string ToString() => string.Concat(inputs.Select(static (input, i) => i == 0 || input is OperationNegate ? $"{input}" : $"+{input}"));
}

public sealed class OperationNegate(INumberProvider aInput) : INumberProvider
{
    public INumberProvider input { get; } = aInput;

    public double GetNumber() => -input.GetNumber();

    public override string ToString() => $"-{input}";
}

public sealed class OperationProduct(params INumberProvider[] aInputs) : INumberProvider
{
    /// <summary>Products within the product are part of it.</summary>
    public IReadOnlyList<INumberProvider> inputs { get; } = [.. aInputs.SelectMany(static i => i is OperationProduct product ? product.inputs : [i])];

    public double GetNumber() => inputs.Aggregate(1.0, static (product, i) => product * i.GetNumber());

    public override string ToString() => string.Concat(inputs.Select(static (input, i) => i == 0 || input is OperationReciprocal ? $"{input}" : $"*{input}"));
}

public sealed class OperationReciprocal(INumberProvider aInput) : INumberProvider
{
    public INumberProvider input { get; } = aInput;

    public double GetNumber() => 1 / input.GetNumber();

    public override string ToString() => $"/{input}";
}

public sealed class OperationPower(INumberProvider aValue, INumberProvider aPower) : INumberProvider
{
    public INumberProvider value { get; } = aValue;
    public INumberProvider power { get; } = aPower;

    public double GetNumber() => Math.Pow(value.GetNumber(), power.GetNumber());
}

/// <summary>A call; the function reads its parameters anew each time.</summary>
public sealed class CustomFunction(Func<ParameterList, double> aFunc, ParameterList aParams) : INumberProvider
{
    public double GetNumber() => aFunc(aParams);
}

public sealed class ConstantNumber(double constantValue) : INumberProvider
{
    public double constantValue { get; } = constantValue;

    public double GetNumber() => constantValue;

    public override string ToString() => constantValue.ToString(CultureInfo.InvariantCulture);
}

public sealed class DelegateNumber(Func<double> callback) : INumberProvider
{
    public Func<double> callback { get; } = callback;

    public double GetNumber() => callback();
}

public sealed class BoolToNumber(ILogicResult val) : INumberProvider
{
    public ILogicResult val { get; } = val;

    public double GetNumber() => val.GetResult() ? 1 : 0;
}

/// <summary>What a function is called with. Read as a number it is its first parameter.</summary>
public sealed class ParameterList(params IReadOnlyList<INumberProvider> inputs) : INumberProvider
{
    public IReadOnlyList<INumberProvider> inputs { get; } = inputs;

    /// <summary>0 for a parameter that isn't there.</summary>
    public double this[int aIndex] => Exists(aIndex) ? inputs[aIndex].GetNumber() : 0;

    public bool Exists(int aIndex) => aIndex >= 0 && aIndex < inputs.Count;

    public double GetNumber() => this[0];
}
