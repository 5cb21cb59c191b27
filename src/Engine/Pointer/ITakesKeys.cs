namespace Quorvane.Engine;

/// <summary>A text field and the like: while it is selected, keys belong to it.</summary>
public interface ITakesKeys;
