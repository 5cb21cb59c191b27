namespace Quorvane.Game;

/// <summary>What a server from which no mail leaves tells the player's own game instead.</summary>
public sealed class Email : QVObject
{
    public string Text { get; set; } = "";
}
