using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Moves entities smoothly between two steps of a battle. Steps are rarer than pictures and come at uneven intervals,
/// so each entity is drawn on its way from its last place to the next, a little late. A step itself never sees these
/// places: before it runs, every entity is put back.
/// </summary>
public sealed partial class BattleGlide(params List<BattleEntityInterface>[] moving)
{
    /// <summary>
    /// The maximum number of steps that a picture can lag behind. The time since the last picture and the remainder
    /// from before it can each be nearly a whole step.
    /// </summary>
    private const double MaxStepsLate = 2;

    /// <summary>The number of steps by which the drawn places are behind the battle's own.</summary>
    private double stepsLate;

    /// <summary>The frame number at the end of the last picture.</summary>
    private int frameSeen;

    /// <summary>Off in tests and screenshots, which show the last step itself.</summary>
    [PerSession(Start = true)] public static partial bool IsOn { get; set; }

    /// <summary>
    /// Called before the steps of a picture. Steps that ran without a
    /// picture, as in a jump, have left every entity in its own place.
    /// </summary>
    public void BeginPicture(int frame)
    {
        if (frame == frameSeen) return;
        frameSeen = frame;
        stepsLate = 0;
    }

    /// <summary>Puts every entity back into its own place before the first step since the last picture.</summary>
    public void BeginStep(int frame)
    {
        if (frame != frameSeen) return;
        foreach (var list in moving)
        {
            foreach (var entity in list) ((GameEntity)entity).EndGlide(isUnderWay: stepsLate > 0);
        }
    }

    /// <summary>Called after the steps of a picture: draws each entity between its last two places.</summary>
    /// <param name="open">The part of the next step whose time has already passed.</param>
    /// <param name="isMoving">False while the battle is paused: the picture then shows the last step itself.</param>
    public void EndPicture(int frame, double open, bool isMoving)
    {
        var steps = frame - frameSeen;
        frameSeen = frame;
        if (!IsOn || !isMoving)
        {
            // Objects that are still on their way keep their place in a pause that began before any step.
            if (steps > 0) stepsLate = 0;
            return;
        }
        var way = stepsLate + steps;
        if (way == 0) return;
        stepsLate = Math.Clamp(MaxStepsLate - open, 0, way);
        foreach (var list in moving)
        {
            foreach (var entity in list)
                ((GameEntity)entity).Glide(hasStepped: steps > 0, left: (float)(stepsLate / way));
        }
    }
}
