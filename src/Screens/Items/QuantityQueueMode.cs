namespace Quorvane.Screens;

/// <summary>What an amount of ammunition is asked for.</summary>
public enum QuantityQueueMode { Crafting = 0, Rearm = 1 }
