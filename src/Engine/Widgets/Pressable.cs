namespace Quorvane.Engine;

public enum PressState { Normal = 0, Highlighted = 1, Pressed = 2, Selected = 3, Disabled = 4 }

/// <summary>A widget that responds to presses: it shows its state and knows whether it can be used.</summary>
public abstract class Pressable : Component, IPointerTarget
{
    private bool interactable = true;
    private bool isOver;
    private bool isDown;
    private bool isSelected;
    private Sprite? normal;

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            ShowState();
        }
    }

    /// <summary>The picture that shows the state; without one the object's own.</summary>
    public Image? Target { get; set; }

    public Sprite? HighlightedSprite { get; set; }
    public Sprite? PressedSprite { get; set; }
    public Sprite? SelectedSprite { get; set; }
    public Sprite? DisabledSprite { get; set; }

    /// <summary>Tints by state; the normal one is what the picture has.</summary>
    public Color? HighlightedColor { get; set; }
    public Color? PressedColor { get; set; }
    public Color? SelectedColor { get; set; }
    public Color? DisabledColor { get; set; }

    /// <summary>
    /// Whether the widget can be used: by its own flag and the flags of the opacity groups above, as they are now.
    /// </summary>
    public bool IsUsable
    {
        get
        {
            if (!interactable) return false;
            for (var up = Object; up != null; up = up.Parent)
            {
                if (up.Get<OpacityGroup>() is not { Enabled: true } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) break;
            }
            return true;
        }
    }

    /// <summary>Stays lit, as an open tab does.</summary>
    [NotCopied]
    public bool IsSelected
    {
        get => isSelected;
        set
        {
            isSelected = value;
            ShowState();
        }
    }

    public PressState State
    {
        get
        {
            // An open tab can't be pressed, but stays lit.
            if (isSelected && !interactable) return PressState.Selected;
            if (!IsUsable) return PressState.Disabled;
            if (isDown) return PressState.Pressed;
            if (isSelected) return PressState.Selected;
            return isOver ? PressState.Highlighted : PressState.Normal;
        }
    }

    /// <summary>
    /// Gives the widget another look, such as "button.green", in all states: set on the picture alone, it would vanish
    /// as soon as the pointer arrives.
    /// </summary>
    public void Dress(string look) => Dress(state => Sprites.Current.Find(look + state));

    /// <param name="look">The picture of "" and of each state, such as ".pressed".</param>
    public void Dress(Func<string, Sprite?> look)
    {
        HighlightedSprite = look(".highlighted");
        PressedSprite = look(".pressed");
        SelectedSprite = look(".selected");
        DisabledSprite = look(".disabled");
        if ((Target ?? Object.Get<Image>()) is not { } image) return;
        image.Sprite = look("");
        stateSprite = null;
        if (ShowsStates) Paint(image);
    }

    /// <summary>
    /// Gives the widget's picture another colour: set on the picture alone, it would vanish with the present state.
    /// </summary>
    public void Tint(Color usual, Color highlighted, Color pressed)
    {
        HighlightedColor = highlighted;
        PressedColor = pressed;
        if ((Target ?? Object.Get<Image>()) is not { } image) return;
        image.Color = usual;
        stateColor = null;
        if (ShowsStates) Paint(image);
    }

    public virtual bool FollowsAtOnce => false;

    public virtual bool Takes(PointerKind kind) =>
        kind is PointerKind.Enter or PointerKind.Exit or PointerKind.Down or PointerKind.Up or PointerKind.Click;

    public virtual void Handle(PointerKind kind, PointerEvent pointer)
    {
        switch (kind)
        {
            case PointerKind.Enter: isOver = true; break;
            case PointerKind.Exit: isOver = false; break;
            case PointerKind.Down: isDown = true; break;
            case PointerKind.Up: isDown = false; break;
        }
        ShowState();
    }

    protected override void OnEnabled()
    {
        isOver = false;
        isDown = false;
        ShowState();
    }

    /// <summary>
    /// The picture is copied as it looks in the state that is shown. So that it can change back, its looks in the
    /// normal state are copied, too.
    /// </summary>
    internal override void CopyFrom(Component source)
    {
        base.CopyFrom(source);
        var other = (Pressable)source;
        shownState = other.shownState;
        normal = other.normal;
        normalColor = other.normalColor;
        stateSprite = other.stateSprite;
        stateColor = other.stateColor;
    }

    private protected virtual void ShowState()
    {
        if (Object == null || !ShowsStates || (Target ?? Object.Get<Image>()) is not { } image || image.IsDestroyed)
            return;
        var state = State;
        if (shownState == state) return;
        var isPale = state == PressState.Disabled;
        var wasPale = shownState == PressState.Disabled;
        if (isPale != wasPale) DimTexts(isPale);
        shownState = state;
        Paint(image);
        OnStateShown(state);
    }

    private void Paint(Image image)
    {
        var (sprite, color) = shownState switch
        {
            PressState.Highlighted => (HighlightedSprite, HighlightedColor),
            PressState.Pressed => (PressedSprite, PressedColor),
            PressState.Selected => (SelectedSprite, SelectedColor),
            PressState.Disabled => (DisabledSprite, DisabledColor),
            _ => default,
        };
        // A sprite that the game has set since is the normal one from now on.
        if (stateSprite == null || image.Sprite != stateSprite) normal = image.Sprite;
        if (stateColor == null) normalColor = image.Color;
        if (sprite != stateSprite) image.Sprite = sprite ?? normal;
        if (color != stateColor) image.Color = color ?? normalColor;
        stateSprite = sprite;
        stateColor = color;
    }

    /// <summary>Off: it looks the same in every state.</summary>
    protected virtual bool ShowsStates => true;

    /// <summary>Texts on a widget that can't be used are paler.</summary>
    protected virtual void DimTexts(bool dim)
    {
        foreach (var label in Object.GetAll<Label>())
            label.Alpha = dim ? label.Alpha * DimmedText : label.Alpha / DimmedText;
    }

    private const float DimmedText = 0.5f;
    private PressState shownState;
    private Color normalColor = Color.White;

    /// <summary>The sprite of the shown state, in the place of the normal one.</summary>
    private Sprite? stateSprite;
    private Color? stateColor;

    /// <summary>Called whenever another state is shown.</summary>
    protected virtual void OnStateShown(PressState state) { }

    protected override void OnLateFrame() => ShowState();
}
