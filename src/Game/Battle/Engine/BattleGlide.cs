using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Steps don't come with the rhythm of the pictures: what moves is seen on its way between them, a little late. A step, and
/// whatever it shows or sounds, never meets that: before it everything is put back.
/// </summary>
public sealed partial class BattleGlide(params List<BattleEntityInterface>[] moving)
{
    /// <summary>New time and the remainder may each hold nearly one that isn't reckoned yet.</summary>
    private const double MostStepsLate = 2;

    /// <summary>So many steps lie between what is seen and the last one.</summary>
    private double stepsLate;

    /// <summary>The step that was to come next when a picture was last seen to.</summary>
    private int frameSeen;

    /// <summary>Off where a picture is to show the last step itself.</summary>
    [PerSession(Start = true)] public static partial bool IsOn { get; set; }

    /// <summary>Before the steps of a picture. Steps that ran without one, as a jump's, have left all where they belong.</summary>
    public void BeginPicture(int frame)
    {
        if (frame == frameSeen) return;
        frameSeen = frame;
        stepsLate = 0;
    }

    /// <summary>Puts everything back, before the first step since the last picture.</summary>
    public void BeginStep(int frame)
    {
        if (frame != frameSeen) return;
        foreach (var list in moving)
        {
            foreach (var entity in list) ((GameEntity)entity).EndGlide(stepsLate > 0);
        }
    }

    /// <summary>After the steps of a picture. Everything keeps the same part of the way that still lies before it.</summary>
    /// <param name="open">Steps for which time has passed already, but not enough.</param>
    /// <param name="isMoving">Else the picture shows the last step itself.</param>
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
        stepsLate = Math.Clamp(MostStepsLate - open, 0, way);
        foreach (var list in moving)
        {
            foreach (var entity in list) ((GameEntity)entity).Glide(steps > 0, (float)(stepsLate / way));
        }
    }
}
