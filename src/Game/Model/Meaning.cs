namespace Quorvane.Game;

/// <summary>
/// The value that a record's text describes. It is read once, and again only when the text has changed.
/// </summary>
internal struct Meaning<T> where T : class
{
    private string? text;
    private T? value;
    private bool isSet, isRead;

    public T? Of(string? source, Func<string?, T?> read)
    {
        if (isSet || isRead && text == source) return value;
        // A text that can't be read leaves the value as it was, and fails again next time. A text without a meaning is
        // read only once.
        value = read(source);
        text = source;
        isRead = true;
        return value;
    }

    /// <summary>Sets a value that replaces the text's own.</summary>
    public void Set(T? other)
    {
        value = other;
        isSet = true;
    }

    /// <summary>Forgets the value, so that the text is read again.</summary>
    public void Forget()
    {
        value = null;
        isSet = false;
        isRead = false;
    }
}
