namespace Quorvane.Game;

/// <summary>What players can finish at once for premium currency.</summary>
public enum Haste
{
    Ammunition, Boost, Charges, Construction, Exploration, Hatching, Mining, Research, ShipUpgrade, Training, Travel
}
