using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>From the first lesson to the last. A class of its own, which runs beside the others.</summary>
public sealed class LessonRoadTests
{
    [Fact]
    public void Who_does_as_told_gets_through_all_lessons()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.EndPhase);
        pupil.Leave();
    }

    [Fact]
    public void Who_leaves_in_each_lesson_gets_through_them_all_the_same() => Parts.Run(3, static part =>
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.EndPhase, leavesIn: step => (int)step % 3 == part);
    });
}
