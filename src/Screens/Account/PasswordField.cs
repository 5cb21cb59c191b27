/*
 * Joins an input field to a button that hides or reveals its text. The input's Masked flag is the
 * only record of the state, and SetMasked writes it together with the icon so that they agree.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A password, hidden until the player wants to read it.</summary>
public sealed class PasswordField : Component
{
    public InputField input = null!;
    public Button toggle = null!;
    public Image icon = null!;
    public Sprite visibilityOnSprite = null!;
    public Sprite visibilityOffSprite = null!;

    public string Text => input.Text;

    public bool Interactable { set => input.Interactable = value; }

    public void Clear()
    {
        input.Text = "";
        // A password revealed earlier must not leave the next one readable while it is typed.
        SetMasked(true);
    }

    public void TogglePasswordVisibility()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SetMasked(!input.Masked);
    }

    protected override void OnCreated()
    {
        toggle.Clicked.Add(this, TogglePasswordVisibility);
        SetMasked(true);
    }

    private void SetMasked(bool isMasked)
    {
        input.Masked = isMasked;
        // The icon stands for what a press would do, not for the present state.
        icon.Sprite = isMasked ? visibilityOnSprite : visibilityOffSprite;
    }
}
