/*
 * Plays a whole adventure at once by acting as the battle's stage with a simulated clock. The
 * battle hands its delayed steps to After, which queues them by due time, and ToEnd alternates
 * between running due steps and ticking the battle until End sets the outcome. Stage calls without
 * a method here, such as EndTurn, use the interface's defaults. Dispose destroys the field and the
 * controller that the run has created.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// An adventure without a display. It only counts the time that a player would need. It needs a session of its own, in
/// which the adventure's battle is the current one.
/// </summary>
public sealed class AdventureRun : IAdventureStage, IDisposable
{
    private const double MaxSeconds = 3600;

    private readonly BattleController controller =
        Templates.Current.Get("BattleController").Make<BattleController>(parent: null);
    /// <summary>
    /// The order breaks ties: steps due at the same time run in the order in which they were
    /// queued.
    /// </summary>
    private readonly PriorityQueue<Action, (double Time, int Order)> coming = new();
    private readonly bool isBasic;
    private int order;

    /// <param name="isBasic">True if the player's crew only attacks, as in an automatic battle.</param>
    public AdventureRun(IEnumerable<QVBattleCharacter> crew, string waves, Random random, bool isBasic)
    {
        this.isBasic = isBasic;
        controller.frames.isUnseen = true;
        controller.frames.frameSkipping = true;
        Battle = new AdventureBattle(this, new AdventureWaves(waves, random), random);
        Battle.PrepareCrew([.. crew.Select(member => CharacterManager.Instance.CreateAdventureCrew(
            Field, member, del: null, deathDel: null, showsStats: false))]);
        // Only the first three find a free line. Further crew stays unchosen, and StartAdventure
        // marks it as not alive.
        foreach (var figure in Battle.playerCharacterEntities) Battle.AddCrewToBattle(figure);
    }

    public AdventureBattle Battle { get; }
    public SceneObject Field { get; } = new("Adventure");
    public double Seconds { get; private set; }
    public OutcomeType Outcome { get; private set; }

    public OutcomeType ToEnd()
    {
        Battle.StartAdventure();
        while (Outcome == OutcomeType.Playing)
        {
            if (Seconds > MaxSeconds) throw new InvalidOperationException("The adventure doesn't end.");
            // While the battle is held, Tick does nothing, so only a queued step could release it.
            if (Battle.IsHeld && coming.Count == 0) throw new InvalidOperationException("A turn doesn't end.");
            // A held battle jumps straight to the next step: at 10 s with a step due at 10.5 s,
            // the clock becomes 10.5. Otherwise only steps already due run before the tick.
            if (coming.TryPeek(out _, out var due) && (Battle.IsHeld || due.Time <= Seconds))
            {
                Seconds = Math.Max(Seconds, due.Time);
                var next = coming.Dequeue();
                next();
                continue;
            }
            Battle.Tick();
            Seconds += AdventureBattle.TickSeconds;
        }
        return Outcome;
    }

    public void After(double seconds, Action then)
    {
        coming.Enqueue(then, (Seconds + seconds, order));
        order++;
    }

    public void MoveCharacterToSlot(CharacterAdventureEntity figure, AdventureSpot spot, double seconds,
        Action? arrived)
    {
        // A walk without a follower queues nothing and costs no time.
        if (arrived != null) After(seconds, arrived);
    }

    public void BeginTurn(CharacterAdventureEntity figure) =>
        Battle.GiveCharacterRandomCommand(figure, basicCommandsMode: isBasic && figure.IsOnPlayerSide);

    public void End(OutcomeType outcome) => Outcome = outcome;

    public void Dispose()
    {
        Field.Destroy();
        controller.Object.Destroy();
    }
}
