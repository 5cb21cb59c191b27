namespace Quorvane.Game;

/// <summary>Gives the text in a pair of braces its value.</summary>
public interface ICommandParser
{
    /// <summary>True when this parser knows the command.</summary>
    bool Parse(Parser aParser, string aCommand, out ValueProvider aResult);
}
