namespace Quorvane.Screens;

/// <summary>Which hulls the shipyard shows: all, those that stand alone, or those that are built on others.</summary>
public enum ShipyardViewMode
{
    Default = 0, Original = 1, Extended = 2,
}
