using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>From the first lesson to the last. A class of its own, which runs beside the others.</summary>
public sealed class LessonRoadTests
{
    [Fact]
    public void A_player_who_does_as_told_gets_through_all_lessons()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.EndPhase);
        pupil.Leave();
    }

    [Fact]
    public void A_player_who_quits_during_each_lesson_still_gets_through_them_all() => Parts.Run(3, static part =>
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.EndPhase, leavesIn: step => (int)step % 3 == part);
    });
}
