namespace Quorvane.Game;

/// <summary>The forms in which a condition can ask for a value.</summary>
internal enum RequirementForm
{
    /// <summary>A quantity, as in "trophy>=500".</summary>
    Amount,

    /// <summary>The number of things with an id, as in "item:12>=3".</summary>
    Count,

    /// <summary>Whether a thing with an id was done or exists, as in "research:7".</summary>
    Done,

    /// <summary>One of several possible values, as in "originalraceid==2".</summary>
    Choice,

    /// <summary>A yes or no, as in "isvip".</summary>
    State,
}
