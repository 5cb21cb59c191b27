using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What every scene's controller offers to code that doesn't know the scene.</summary>
public interface SceneControllerInterface
{
    /// <summary>The object below which menu panels open.</summary>
    SceneObject? GetMenuPanel();

    SceneObject? GetUICanvas();
    void LoadNextScene(string scene, string message = "", Action? operation = null);

    /// <summary>The window stays covered until the scene itself is ready.</summary>
    bool UncoversItself => false;

    Camera? GetCamera(CameraType cameraType) => Camera.Main;
    void PanCameraToTarget(SceneObject obj) { }
}
