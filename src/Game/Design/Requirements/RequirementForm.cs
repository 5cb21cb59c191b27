namespace Quorvane.Game;

/// <summary>How the value of a word is asked for.</summary>
internal enum RequirementForm
{
    /// <summary>A quantity: "trophy>=500".</summary>
    Amount,

    /// <summary>How many there are of something with an id: "item:12>=3".</summary>
    Count,

    /// <summary>Whether something with an id was done or is there: "research:7".</summary>
    Done,

    /// <summary>One of several possibilities: "originalraceid==2".</summary>
    Choice,

    /// <summary>Yes or no: "isvip".</summary>
    State,
}
