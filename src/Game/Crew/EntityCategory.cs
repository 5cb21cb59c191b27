namespace Quorvane.Game;

/// <summary>The kinds of figures that show a crew member.</summary>
public enum EntityCategory { Light = 0, Main = 1, Battle = 2, UI = 3 }
