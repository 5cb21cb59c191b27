namespace Quorvane.Engine;

/// <summary>A text field and the like: while it is selected, keys are its own.</summary>
public interface ITakesKeys;
