namespace Quorvane.Game;

/// <summary>A node that is true or false.</summary>
public interface ILogicResult
{
    bool GetResult();
}
