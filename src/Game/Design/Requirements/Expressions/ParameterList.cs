namespace Quorvane.Game;

/// <summary>What a function is called with. Read as a number it is its first parameter.</summary>
public sealed class ParameterList(params IReadOnlyList<INumberProvider> inputs) : INumberProvider
{
    public IReadOnlyList<INumberProvider> inputs { get; } = inputs;

    /// <summary>0 for a parameter that isn't there.</summary>
    public double this[int aIndex] => Exists(aIndex) ? inputs[aIndex].GetNumber() : 0;

    public bool Exists(int aIndex) => aIndex >= 0 && aIndex < inputs.Count;

    public double GetNumber() => this[0];
}
