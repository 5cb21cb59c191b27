/*
 * Lets the player's changes to a crew member's rules go through CharacterManager and then repeats
 * them on the member's own list. The list is touched in the callbacks given to the manager, not
 * when a method is called, so it still shows the old rules until the callback runs. Each such
 * change ends in Changed, which renumbers the rules and rearranges them. Changes that move or
 * remove rules go through OrderChanged first, which also drops the member as the source of a
 * paste.
 */
namespace Quorvane.Game;

/// <summary>The rules of a crew member.</summary>
public sealed class CrewRules(QVCharacter member) : RuleOwner
{
    public QVCharacter Member { get; } = member;
    public override AIEntityType Kind => AIEntityType.Character;
    public override int Id => Member.CharacterId;
    public override string Name => Member.BareName;
    /// <summary>
    /// This is the member's current list. Replace assigns another one, so don't hold on to it
    /// across requests.
    /// </summary>
    public override IReadOnlyList<QVAIAction> Rules => Member.CharacterActions;

    private static CharacterManager Crew => CharacterManager.Instance;

    public override int DecidedBy(int place) => RuleTurns.DecidedBy(Rules, place, CharacterBattleEntity.EndsTurns);

    /// <summary>
    /// The number of rules is sent as the new rule's place, which puts it at the end. The manager
    /// takes the action's id before the condition's, the reverse of this signature, and since both
    /// are ints the compiler won't notice a swap.
    /// </summary>
    public override void Create(int conditionId, int actionId, Action<QVServerMessage?> done) =>
        Crew.CreateCharacterAction(Id, Member.CharacterActions.Count, actionId, conditionId,
            (failure, _) => done(failure), made =>
            {
                Member.CharacterActions.Add(made);
                Changed();
            });

    /// <summary>
    /// The rule must be a QVCharacterAction, or the cast throws. It is changed in place, so the
    /// order and a copy mark on this member stay.
    /// </summary>
    public override void Edit(QVAIAction rule, int conditionId, int actionId, Action<QVServerMessage?> done) =>
        Crew.EditCharacterAction(((QVCharacterAction)rule).CharacterActionId, actionId, conditionId, done, () =>
        {
            rule.Change(conditionId, actionId);
            Changed();
        });

    public override void Move(int from, int to, Action<QVServerMessage?> done)
    {
        // The rule itself is kept, not its place, so the callback still finds it if the list has
        // shifted meanwhile.
        var rule = Member.CharacterActions[from];
        Crew.MoveCharacterAction(rule.CharacterActionId, to, done, () =>
        {
            Member.CharacterActions.Remove(rule);
            // The target place counts after the removal: moving A from 0 to 2 in A, B, C, D gives
            // B, C, A, D.
            Member.CharacterActions.Insert(to, rule);
            OrderChanged();
        });
    }

    public override void Delete(QVAIAction rule, Action<QVServerMessage?> done) =>
        Crew.DeleteCharacterAction(((QVCharacterAction)rule).CharacterActionId, done, () =>
        {
            Member.CharacterActions.Remove((QVCharacterAction)rule);
            OrderChanged();
        });

    public override void DeleteAll(Action<QVServerMessage?> done) => Crew.DeleteAllCharacterActions(Id, done, () =>
    {
        Member.CharacterActions.Clear();
        OrderChanged();
    });

    /// <summary>
    /// Null means that pasting is allowed. A copied room is no use here and ends in the last case,
    /// as does having copied nothing.
    /// </summary>
    public override string? PasteProblem => AIManager.Instance switch
    {
        { CopiedItem: { } book } =>
            book.ItemDesign?.HasFlag(ItemDesignFlagType.UseOnCrew) == true ? null : "Copied AI is not valid for crews!",
        { CopiedQVCharacter: { } copied } => copied.CharacterId == Id ? "Copied AI is the same as target!" : null,
        _ => "Copied AI is not valid for crews!",
    };

    public override void Copy() => AIManager.Instance.CopyCharacterActions(Member);

    /// <summary>
    /// Needs a copied member. When no book is copied, a null PasteProblem guarantees one.
    /// </summary>
    protected override void PasteCopied(Action<QVServerMessage?> done) =>
        Crew.PasteCharacterActions(AIManager.Instance.CopiedQVCharacter!.CharacterId, Id, (failure, _) => done(failure),
            Replace);

    /// <summary>
    /// The callback just reports the outcome and leaves the list alone. A book's rules come in
    /// through Replace.
    /// </summary>
    protected override void Read(QVItem book, Action<QVServerMessage?> done) =>
        ItemManager.Instance.UseItem(book.ItemId, quantity: 1, targetId: Id, endAction: null,
            endCharacterAction: (failure, _) => done(failure));

    /// <summary>Replaces all rules, for example with a book's.</summary>
    internal void Replace(List<QVCharacterAction> rules)
    {
        Member.CharacterActions = rules;
        Changed();
    }

    /// <summary>Renumbers the rules. Anybody who has copied this crew member must do so again.</summary>
    private void OrderChanged()
    {
        // Compared by id, because PlayerDataArrived can put a new object for the same member in
        // the manager.
        if (AIManager.Instance.CopiedQVCharacter?.CharacterId == Id) AIManager.Instance.CopiedQVCharacter = null;
        Changed();
    }

    private void Changed()
    {
        // After the middle one of 0, 1, 2 is deleted, 0 and 2 remain and become 0 and 1. This has
        // to come before ArrangeActions, so that it finds indexes that match the places.
        for (var i = 0; i < Member.CharacterActions.Count; i++) Member.CharacterActions[i].CharacterActionIndex = i;
        Member.ArrangeActions();
    }
}
