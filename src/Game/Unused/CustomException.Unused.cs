namespace Quorvane.Game;

/// <summary>A failure that is reported without being thrown: the game goes on.</summary>
public sealed class CustomException : Exception
{
    public CustomException() { }
    public CustomException(string message) : base(message) { }
    public CustomException(string message, Exception inner) : base(message, inner) { }

    public string? UserName { get; set; }
}
