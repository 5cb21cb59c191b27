/*
 * Fades an image in whenever its object is enabled; later calls of Show and Hide start a fade only
 * if they change isActive.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scene's sign that the server is being asked. It fades and never blinks.</summary>
public sealed class ServerLoadIcon : Component, IServerLoadIcon
{
    private const double FadeTime = 0.5;

    private bool isActive;

    public void SetActiveState(bool state) => Object.Active = state;

    public void Show() => Fade(show: true);

    public void Hide() => Fade(show: false);

    protected override void OnEnabled()
    {
        Get<Image>()!.Alpha = 0;
        Show();
    }

    /// <summary>
    /// Otherwise an icon disabled while shown would stay at alpha 0, as the next Show in OnEnabled
    /// would return early.
    /// </summary>
    protected override void OnDisabled() => isActive = false;

    private void Fade(bool show)
    {
        if (isActive == show || !IsRunning) return;
        isActive = show;
        Get<Image>()!.FadeTo(show ? 1 : 0, FadeTime).FollowsRealTime = true;
    }
}
