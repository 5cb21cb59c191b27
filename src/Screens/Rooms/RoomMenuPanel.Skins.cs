using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Other looks for the room.</summary>
public sealed partial class RoomMenuPanel
{
    public SceneObject skinPanel = null!;
    public SceneObject skinsButton = null!;

    /// <summary>Styles of the same level, and skins.</summary>
    public void OpenSkinsPanel() => Later.Answer();

    public void ShowSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenSkinsPanel();
    }

    private void InitializeSkins(QVRoom room, RoomDesign design) => skinsButton.Active = false;
    private void InvalidateDownloadHandlers() { }
}
