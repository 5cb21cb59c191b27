using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A button whose action is set in code.</summary>
public sealed class GenericUIButton : Component
{
    private Action? buttonAction;

    public SceneObject? icon;
    public string buttonSound = "Click.ogg";

    public void SetButtonAction(Action action, string clickSoundLink = "Click.ogg")
    {
        buttonAction = action;
        buttonSound = clickSoundLink;
    }

    public void ButtonClicked()
    {
        if (buttonAction == null) return;
        SoundManager.Instance.PlaySound(buttonSound);
        buttonAction();
    }
}

/// <summary>A picture with a text.</summary>
public sealed class GenericUIItem : Component
{
    public SceneObject icon = null!;
    public Label text = null!;

    public void SetImage(SpriteDesign? sprite) => icon.SetImageSprite(sprite);
    public void SetMaterial(Material? material) => icon.Get<Image>()!.Material = material;
    public void SetText(string value) => text.Text = value;
}

/// <summary>Locks all its buttons while one of them is pressed.</summary>
public sealed class ImageButtonGroup : Component
{
    public Button[] imageButtons = [];

    public void PointerDownEvent() => SetAll(interactable: false);
    public void PointerUpEvent() => SetAll(interactable: true);

    private void SetAll(bool interactable)
    {
        foreach (var button in imageButtons) button.Interactable = interactable;
    }
}

/// <summary>Shows its image, in front of all siblings, while it is pressed.</summary>
public sealed class ClickEmulator : Component
{
    public void PointerDownEvent()
    {
        Object.SetLast();
        Get<Image>()!.Enabled = true;
    }

    public void PointerUpEvent() => Get<Image>()!.Enabled = false;
}

public sealed record PriceTag(SpriteDesign sprite, int price);

/// <summary>A price with its currency.</summary>
public sealed class ButtonPriceTag : Component
{
    public Label priceLabel = null!;
    public StableSpriteRenderScript unitSprite = null!;

    public void SetPrice(PriceTag tag)
    {
        unitSprite.SetSprite(tag.sprite);
        priceLabel.Text = tag.price.ToFormattedString(roundUp: true);
        // The sign takes three tenths of the button's width. A rectangle's X is its left edge, seen from its pivot:
        // with pivots in the middle half its width.
        var own = unitSprite.Object.Rect.X;
        if (own != 0) unitSprite.Object.LocalScale = new Vector3(0.3f * Object.Rect.X / own);
    }
}

/// <summary>
/// Return begins a new line on phones, where the keyboard has a key of its own to finish, and submits elsewhere.
/// </summary>
public sealed class InputFieldExtended : Component
{
    public LineMode mobileLineType = LineMode.Lines;
    public LineMode nonMobileLineType = LineMode.Single;

    public void ApplyPlatformLineType()
    {
        if (Get<InputField>() is { } field)
            field.LineMode = SharedConfig.HasHardwareKeyboard() ? nonMobileLineType : mobileLineType;
    }

    protected override void OnEnabled() => ApplyPlatformLineType();
}

/// <summary>Reports that Return was pressed in a field: <c>submit="Press"</c>.</summary>
public sealed class InputEnterKeyAdapter : Component
{
    [TemplateName("enter")]
    public Signal OnEnterPress { get; } = new();

    public void Press() => OnEnterPress.Raise();
}

/// <summary>
/// A picture that works as a button without a canvas: it checks the pointer's place itself, or waits for
/// <see cref="Pressed"/>.
/// </summary>
public sealed class SpriteButton : Component
{
    private bool _hit;

    public Image? buttonIcon;
    public Color buttonNColor = new(0.5f, 0.5f, 0.5f);
    public Color buttonHColor = Color.White;

    /// <summary>The button waits for <see cref="Pressed"/>, which code that tests the world's objects calls.</summary>
    public bool isWorldSpace = true;

    public Signal onClicked { get; } = new();

    public void Action() => onClicked.Raise();
    public void Pressed() => _hit = true;

    /// <summary>
    /// Runs the action when the mouse button is let go, and on a touch screen in each frame of a touch.
    /// </summary>
    public void HandlePress()
    {
        Tint(buttonHColor);
        var input = Input.Current;
        if (input.ButtonWentUp(Input.LeftButton) || input.Touches.Count > 0) Action();
    }

    protected override void OnCreated() => buttonIcon = buttonIcon.OrNull() ?? Get<Image>();

    protected override void OnFrame()
    {
        if (isWorldSpace ? _hit : IsUnderPointer()) HandlePress();
        else Tint(buttonNColor);
        _hit = false;
    }

    private bool IsUnderPointer()
    {
        var away = Vector2.Abs(Input.Current.Pointer - new Vector2(Object.Position.X, Object.Position.Y));
        return away.X < Object.Width / 2 && away.Y < Object.Height / 2;
    }

    private void Tint(Color color)
    {
        if (buttonIcon.IsAlive()) buttonIcon.Color = color;
    }
}
