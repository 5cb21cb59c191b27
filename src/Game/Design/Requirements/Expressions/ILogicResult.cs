namespace Quorvane.Game;

/// <summary>Something that is true or false.</summary>
public interface ILogicResult
{
    bool GetResult();
}
