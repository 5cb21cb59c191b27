namespace Quorvane.Game;

/// <summary>A text that can't be read as a formula.</summary>
public sealed class FormulaException(string message) : Exception(message);
