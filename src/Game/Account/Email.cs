namespace Quorvane.Game;

/// <summary>What a server that sends no mail tells the player's own game instead.</summary>
public sealed class Email : QVObject
{
    public string Text { get; set; } = "";
}
