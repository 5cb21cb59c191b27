namespace Quorvane.Game;

/// <summary>A text that can't be read as an expression.</summary>
public sealed class ParseException(string message) : Exception(message);
