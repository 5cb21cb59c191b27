namespace Quorvane.Game;

public enum AdventureSpotKind { Start, Spawn, Defence, Attack }
