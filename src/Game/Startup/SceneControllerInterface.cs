using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What every scene's controller offers to code that doesn't know the scene.</summary>
public interface SceneControllerInterface
{
    /// <summary>The object below which menu panels open.</summary>
    SceneObject? GetMenuPanel();

    SceneObject? GetUICanvas();

    /// <param name="operation">The next scene, if it has already been prepared.</param>
    void LoadNextScene(string scene, string message = "", PreparedScene? operation = null);

    /// <summary>Whether this controller's view is shown, if the scene has several.</summary>
    bool IsCurrent => true;

    /// <summary>The window stays covered until the scene itself is ready.</summary>
    bool UncoversItself => false;

    /// <summary>
    /// Where tips go in a scene with a running clock: there a tip must neither cover nor hold up anything. Elsewhere
    /// the guide gives them.
    /// </summary>
    TipPlace? TipPlace => null;

    Camera? GetCamera(CameraType cameraType) => Camera.Main;
    void PanCameraToTarget(SceneObject obj) { }
}
