namespace Quorvane.Game;

/// <summary>Something that has a number. The text of a node is the expression that it was read from.</summary>
public interface INumberProvider
{
    double GetNumber();
}
