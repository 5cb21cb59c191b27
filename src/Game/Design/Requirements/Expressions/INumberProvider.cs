namespace Quorvane.Game;

/// <summary>A node with a number. Its text is the expression from which it was read.</summary>
public interface INumberProvider
{
    double GetNumber();
}
