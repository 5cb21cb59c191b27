namespace Quorvane.Game;

/// <summary>Finds a value for a command, the text in braces.</summary>
public interface ICommandParser
{
    /// <summary>True when this parser knows the command.</summary>
    bool Parse(Parser aParser, string aCommand, out ValueProvider aResult);
}
