using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Steps don't come with the rhythm of the pictures: what moves is seen on its way between them, a little late. A step, and
/// whatever it shows or sounds, never meets that: before it everything is put back.
/// </summary>
public sealed partial class BattleFrameController
{
    /// <summary>New time and the remainder may each hold nearly one that isn't reckoned yet.</summary>
    private const double MostStepsLate = 2;

    /// <summary>Off where a picture is to show the last step itself.</summary>
    [PerSession(Start = true)] public static partial bool Glides { get; set; }

    /// <summary>So many steps lie between what is seen and the last one.</summary>
    [NotState] private double stepsLate;

    /// <summary>The step that was to come next when a picture was last seen to.</summary>
    [NotState] private int frameSeen;

    [NotState] private readonly List<BattleEntityInterface>[] moving;

    /// <summary>Somebody else has run steps since the last picture: all stand where those have put them.</summary>
    private void NoteForeignSteps()
    {
        if (currentFrame != frameSeen)
        {
            frameSeen = currentFrame;
            stepsLate = 0;
        }
    }

    /// <summary>Before a step, the first since the last picture.</summary>
    private void EndGlide()
    {
        if (currentFrame != frameSeen) return;
        foreach (var list in moving)
        {
            foreach (var entity in list) ((GameEntity)entity).EndGlide(stepsLate > 0);
        }
    }

    /// <summary>After the steps of a picture. Everything keeps the same part of the way that still lies before it.</summary>
    private void Glide()
    {
        var steps = currentFrame - frameSeen;
        frameSeen = currentFrame;
        if (!Glides || isUnseen || debugMode || forwardFrameByFrameFlag || !battleRunning || battlePause)
        {
            // A pause that began before any step has left all on their way.
            if (steps > 0) stepsLate = 0;
            return;
        }
        var way = stepsLate + steps;
        if (way == 0) return;
        stepsLate = Math.Clamp(MostStepsLate - (battleTimeElapsed - lastTimeElapsed + frameTimeRemainder) / frameTime, 0, way);
        foreach (var list in moving)
        {
            foreach (var entity in list) ((GameEntity)entity).Glide(steps > 0, (float)(stepsLate / way));
        }
    }
}
