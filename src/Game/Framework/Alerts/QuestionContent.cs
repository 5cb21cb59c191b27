namespace Quorvane.Game;

/// <summary>A question that is answered with yes or no.</summary>
public sealed record QuestionContent
{
    public string? Title { get; init; }
    public string? Message { get; init; }
    public SpriteDesign? Picture { get; init; }

    /// <summary>Without a text the button says "Yes".</summary>
    public string? YesText { get; init; }

    /// <summary>Without a text the button says "No".</summary>
    public string? NoText { get; init; }

    /// <summary>Shown on the yes button instead of a text.</summary>
    public QVResourceGroup? Price { get; init; }

    /// <summary>Seconds before yes can be pressed.</summary>
    public float Delay { get; init; }

    public Action<bool>? Answered { get; init; }

    /// <summary>Adds an input field, which begins with this text.</summary>
    public string? Typed { get; init; }
    public string Placeholder { get; init; } = "";

    /// <summary>A text in large letters, such as a code to type.</summary>
    public string? GiantText { get; init; }
}
