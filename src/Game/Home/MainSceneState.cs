namespace Quorvane.Game;

/// <summary>What the home scene shows.</summary>
public enum MainSceneState { Default = 0, GalaxyMap = 1 }
