using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What every scene's controller offers to code that doesn't know the scene.</summary>
public interface SceneControllerInterface
{
    /// <summary>The object below which menu panels open.</summary>
    SceneObject? GetMenuPanel();

    SceneObject? GetUICanvas();
    /// <param name="operation">The next scene, when it was prepared before.</param>
    void LoadNextScene(string scene, string message = "", PreparedScene? operation = null);

    /// <summary>Of several in a scene the one whose view is shown.</summary>
    bool IsCurrent => true;

    /// <summary>The window stays covered until the scene itself is ready.</summary>
    bool UncoversItself => false;

    /// <summary>
    /// Where a clock runs: there a tip covers nothing, and holds up nothing. Elsewhere the guide tells it.
    /// </summary>
    TipPlace? TipPlace => null;

    Camera? GetCamera(CameraType cameraType) => Camera.Main;
    void PanCameraToTarget(SceneObject obj) { }
}
