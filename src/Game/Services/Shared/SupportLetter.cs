namespace Quorvane.Game;

/// <summary>What players write to the people who run the game.</summary>
public enum SupportLetter
{
    BugReport = 0, GameFeedback = 1, AccountSupport = 2
}
