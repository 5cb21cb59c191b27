namespace Quorvane.Game;

/// <summary>A list of records as one document: the items are directly under its element.</summary>
public abstract class RecordContainer : QVObject;
