namespace Quorvane.Game;

/// <summary>No flag of tasks has a meaning yet. None is meant to be 1, not 0.</summary>
public enum TaskDesignFlagsType
{
    None = 1,
}
