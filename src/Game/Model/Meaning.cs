namespace Quorvane.Game;

/// <summary>What a text of a record means, worked out once and again only when the text has changed.</summary>
internal struct Meaning<T> where T : class
{
    private string? text;
    private T? value;
    private bool isSet;

    public T? Of(string? source, Func<string?, T?> read)
    {
        if (isSet || value != null && text == source) return value;
        // A text that can't be read leaves both as they were, and is an error again at the next question.
        (value, text) = (read(source), source);
        return value;
    }

    /// <summary>Puts a value in place of what the text says.</summary>
    public void Set(T? other) => (value, isSet) = (other, true);

    /// <summary>Reads the text again at the next question.</summary>
    public void Forget() => (value, isSet) = (null, false);
}
