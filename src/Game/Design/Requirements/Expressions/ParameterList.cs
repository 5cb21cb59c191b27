namespace Quorvane.Game;

/// <summary>The parameters of a function call. As a number this is the first one.</summary>
public sealed class ParameterList(params IReadOnlyList<INumberProvider> inputs) : INumberProvider
{
    public IReadOnlyList<INumberProvider> inputs { get; } = inputs;

    /// <summary>A parameter; 0 if it doesn't exist.</summary>
    public double this[int aIndex] => Exists(aIndex) ? inputs[aIndex].GetNumber() : 0;

    public bool Exists(int aIndex) => aIndex >= 0 && aIndex < inputs.Count;

    public double GetNumber() => this[0];
}
