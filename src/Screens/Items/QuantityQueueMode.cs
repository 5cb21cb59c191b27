namespace Quorvane.Screens;

/// <summary>What the player chooses an amount of ammunition for.</summary>
public enum QuantityQueueMode { Crafting = 0, Rearm = 1 }
