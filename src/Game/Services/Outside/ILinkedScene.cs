namespace Quorvane.Game;

/// <summary>A scene whose menus can be opened by a link.</summary>
public interface ILinkedScene
{
    /// <summary>Opens the panel that <see cref="DeepLinkManager.deeplinkURL"/> names.</summary>
    void CheckDeepLink();
}
