namespace Quorvane.Game;

/// <summary>The views of the home scene.</summary>
public enum MainSceneState { Default = 0, GalaxyMap = 1 }
