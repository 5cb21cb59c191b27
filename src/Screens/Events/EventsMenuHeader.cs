/*
 * Keeps the action that comes with the texts and runs it on a press, so a press before
 * InitializeEventHeader only plays the click.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads to the page of one kind of event.</summary>
public sealed class EventsMenuHeader : Component
{
    public Label titleText = null!;
    public Label subtitleText = null!;

    private Action? selectAction;

    public bool IsChosen
    {
        // The chosen header can't be pressed, since its page is already open.
        set => Get<Button>()!.Interactable = !value;
    }

    public void InitializeEventHeader(string title, string subtitle, Action action)
    {
        titleText.Text = title;
        subtitleText.Text = subtitle;
        selectAction = action;
        subtitleText.Object.Active = subtitle.Length > 0;
        Object.Active = true;
    }

    public void EventHeaderSelected()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectAction?.Invoke();
    }
}
