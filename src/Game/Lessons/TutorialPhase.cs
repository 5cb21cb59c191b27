namespace Quorvane.Game;

/// <summary>What the guide says in a step, and how it is played.</summary>
public sealed record TutorialPhase(TutorialType Type, params string[] Lines)
{
    /// <summary>The lesson waits for this. The code that makes it true has its mark ask again.</summary>
    public Func<bool> canBegin { get; init; } = static () => true;

    /// <summary>A tap anywhere goes on after the last line.</summary>
    public bool tapBlackPass { get; init; }

    /// <summary>
    /// The tap on the target doesn't end the step, but only gives the player a free hand: the game says when the step
    /// is done.
    /// </summary>
    public bool breakTutorial { get; init; }

    /// <summary>There is nothing to do but read the line, and a tap anywhere goes on.</summary>
    public bool IsOnlyRead => Type == TutorialType.Wait && tapBlackPass && !breakTutorial;

    /// <summary>The target is lit, but the hand doesn't point at it.</summary>
    public bool focusObject { get; init; }

    /// <summary>
    /// What the hand carries must be visible wherever it is, and may be put down anywhere: nothing gets dark.
    /// </summary>
    public bool staysLight { get; init; }

    /// <summary>How it is done, in small letters below the line.</summary>
    public string hint { get; init; } = "";
    public bool reverseDrag { get; init; }
    public bool panToObject { get; init; }
}
