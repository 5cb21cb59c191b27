/*
 * Three separate components fit objects to the window, sharing no state. The anchor rewrites its
 * object's position late in each frame, the checker switches its object on or off when enabled or
 * when the window is resized, and the keyboard adjuster moves a panel's lower offset and runs a
 * list of actions as the keyboard's height changes.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Keeps a fixed distance from the window's left or lower edge.</summary>
public sealed class ScreenSpaceAnchor : Component
{
    public bool anchorX;
    public bool anchorY;
    public float anchorXInset;
    public float anchorYInset;

    protected override void OnLateFrame()
    {
        var scale = Canvas.RootOf(Object)?.ScaleFactor ?? 1;
        var place = Object.Position;
        // Insets grow with the canvas: 20 at a scale of 1.5 gives 30. An axis without its flag
        // keeps its place.
        Object.Position =
            new Vector3(anchorX ? anchorXInset * scale : place.X, anchorY ? anchorYInset * scale : place.Y, place.Z);
    }
}

/// <summary>Hides its object in windows that are too small for it.</summary>
public sealed class ScreenSpaceChecker : Component
{
    public bool checkWidth;
    public bool checkHeight;
    public float minScreenWidth;
    public float minScreenHeight;

    public void CheckScreen()
    {
        var window = Engine.Screen.Current.Size;
        // A window exactly at the minimum counts as too small: with 800, a width of 800 hides the
        // object and 801 shows it.
        var isTooNarrow = checkWidth && minScreenWidth >= window.X;
        var isTooLow = checkHeight && minScreenHeight >= window.Y;
        Object.Active = !isTooNarrow && !isTooLow;
    }

    protected override void OnCreated() => Engine.Screen.Current.Resized.Add(this, CheckScreen);
    protected override void OnEnabled() => CheckScreen();
}

/// <summary>Raises a panel's lower edge above the on-screen keyboard while somebody types in its field.</summary>
public sealed class KeyboardAdjuster : Component
{
    private Vector2 panelOffsetMinOriginal;
    private float panelHeightOriginal;
    private float currentKeyboardHeightRatio;

    public SceneObject panel = null!;
    public InputField inputField = null!;
    public List<KeyboardAjustAction> actions = [];

    public static float GetKeyboardHeightRatio() => DeviceScreen.KeyboardHeightRatio;

    public void CallbackAction(bool reset)
    {
        foreach (var action in actions)
        {
            if (reset) action.Reset();
            else action.Action();
        }
    }

    protected override void OnStart()
    {
        panelOffsetMinOriginal = panel.OffsetMin;
        panelHeightOriginal = panel.Height;
    }

    protected override void OnLateFrame()
    {
        var ratio = inputField.HasFocus ? GetKeyboardHeightRatio() : 0;
        // Offset and actions are touched only when the ratio changes; losing focus counts as 0.
        if (ratio == currentKeyboardHeightRatio) return;
        currentKeyboardHeightRatio = ratio;
        QVSDebug.Log(FormattableString.Invariant(
            $"InputFieldForScreenKeyboardPanelAdjuster: Adjust to keyboard height ratio: {ratio}"));
        // The lower offset is replaced, not added to: ratio 0.4 and a starting height of 1000 give
        // 400.
        panel.OffsetMin =
            ratio == 0 ? panelOffsetMinOriginal : panelOffsetMinOriginal with { Y = ratio * panelHeightOriginal };
        CallbackAction(reset: ratio == 0);
    }
}
