namespace Quorvane.Engine;

public class Button : Pressable
{
    private static readonly SessionValue<Signal<Button>> AnyPressed = new(static () => new Signal<Button>());

    /// <summary>Raised for each click on any button, before its own listeners: for sounds.</summary>
    public static Signal<Button> AnyClicked => AnyPressed.Value;

    [TemplateName("click")]
    public Signal Clicked { get; } = new();

    /// <summary>
    /// The button's label says how things are, not what a press does: it may change between two quick presses.
    /// </summary>
    public bool SaysState { get; set; }

    /// <summary>A press undoes the one before, so the second of two quick ones isn't intended.</summary>
    public bool IsSwitch { get; set; }

    /// <summary>A press costs something.</summary>
    public bool Pays { get; set; }

    internal int Presses { get; private set; }

    /// <summary>Runs the listeners as a click does, even on a button that can't be used.</summary>
    public void Click() => Clicked.Raise();

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        if (kind != PointerKind.Click || !IsUsable) return;
        Presses++;
        AnyClicked.Raise(this);
        Click();
    }
}
