namespace Quorvane.Game;

/// <summary>A list of records as one document: the items stand directly under its element.</summary>
public abstract class RecordContainer : QVObject;
