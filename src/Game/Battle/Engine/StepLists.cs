namespace Quorvane.Game;

/// <summary>
/// Lists lent to the current step, so that nothing is allocated: a copy to iterate over while triggers kill, move and
/// summon, or the answer to a question. A list belongs to its borrower until the step ends. To keep it longer, copy it.
/// </summary>
public sealed class StepLists
{
    public readonly StepLists<RoomBattleEntity> Rooms;
    public readonly StepLists<CharacterBattleEntity> Crew;
    public readonly StepLists<CraftEntity> Crafts;
    public readonly StepLists<CraftPartEntity> CraftParts;
    public readonly StepLists<CraftInterface> CraftTargets;
    public readonly StepLists<MissileEntity> Missiles;
    public readonly StepLists<ModuleEntity> Modules;
    public readonly StepLists<Grid> Cells;

    /// <summary>The number of lists of rooms and crew. Rules ask for them all the time.</summary>
    private const int Many = 48;

    private readonly BattleFrameController frames;

    public StepLists(BattleFrameController frames)
    {
        this.frames = frames;
        Rooms = new(this, Many);
        Crew = new(this, Many);
        Crafts = new(this);
        CraftParts = new(this);
        CraftTargets = new(this);
        Missiles = new(this);
        Modules = new(this);
        Cells = new(this);
    }

    /// <summary>The number of the step. When it rises, all lists that were lent before are free again.</summary>
    internal int Step { get; private set; }

    internal bool IsStepping => frames.IsStepping;

    internal void Begin() => Step++;
}

public sealed class StepLists<T>(StepLists all, int ahead = 8)
{
    /// <summary>The number of entries that most lists need.</summary>
    private const int Usual = 64;

    private readonly List<List<T>> lists = [.. Enumerable.Range(0, ahead).Select(static _ => new List<T>(Usual))];
    private int lent, step;

    public List<T> New()
    {
        // Lists that are asked for between two steps are never taken back, so they are new ones.
        if (!all.IsStepping) return [];
        if (step != all.Step)
        {
            lent = 0;
            step = all.Step;
        }
        if (lent == lists.Count) lists.Add(new(Usual));
        var list = lists[lent];
        lent++;
        list.Clear();
        return list;
    }

    public List<T> Copy(List<T> source)
    {
        var copy = New();
        copy.AddRange(source);
        return copy;
    }
}
