using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// A room or a crew member whose rules the player reads and edits. The display changes once the server has agreed.
/// </summary>
public abstract class RuleOwner
{
    public abstract AIEntityType Kind { get; }
    public abstract int Id { get; }
    public abstract string Name { get; }

    /// <summary>The rules from the top, in the order in which a battle checks them.</summary>
    public abstract IReadOnlyList<QVAIAction> Rules { get; }

    /// <summary>Ammunition for the room. Rules name a kind by its index here.</summary>
    public virtual List<QVItem> Items => [];

    public static RuleOwner? Of(GameEntity? entity) => entity switch
    {
        RoomEntity { Room: { } room } => new RoomRules(room),
        CharacterEntity { Character: { } member } => new CrewRules(member),
        _ => null,
    };

    /// <summary>
    /// The index of the rule that always decides in a battle instead of the one at <paramref name="place"/>, or
    /// <see cref="RuleTurns.None"/> if that one has its turn.
    /// </summary>
    public abstract int DecidedBy(int place);

    public abstract void Create(int conditionId, int actionId, Action<QVServerMessage?> done);
    public abstract void Edit(QVAIAction rule, int conditionId, int actionId, Action<QVServerMessage?> done);
    public abstract void Move(int from, int to, Action<QVServerMessage?> done);
    public abstract void Delete(QVAIAction rule, Action<QVServerMessage?> done);
    public abstract void DeleteAll(Action<QVServerMessage?> done);

    /// <summary>The reason why the copied rules can't be pasted here; null if they can.</summary>
    public abstract string? PasteProblem { get; }

    /// <summary>Replaces the rules with the copied ones.</summary>
    public void Paste(Action<QVServerMessage?> done)
    {
        if (AIManager.Instance.CopiedItem is { } book) Apply(book, done);
        else PasteCopied(done);
    }

    /// <summary>Replaces the rules with a book's. This uses the book up.</summary>
    public void Apply(QVItem book, Action<QVServerMessage?> done) => Read(book, failure =>
    {
        if (failure == null && book.Quantity < 1 && AIManager.Instance.CopiedItem == book)
            AIManager.Instance.CopiedItem = null;
        done(failure);
    });

    protected abstract void Read(QVItem book, Action<QVServerMessage?> done);

    public abstract void Copy();
    protected abstract void PasteCopied(Action<QVServerMessage?> done);

    /// <summary>
    /// The condition's name for this owner. Even a condition that this version doesn't know has a name.
    /// </summary>
    public virtual string GetConditionTypeName(ConditionTypeDesign condition) => condition.ConditionTypeName;

    public string GetActionTypeName(ActionTypeDesign action) => action.IsOrderIndexAction
        ? WithItem(action.ActionTypeName, action.ActionTypeParameterValue)
        : action.ActionTypeName;

    public string ConditionOf(QVAIAction rule) =>
        GetConditionTypeName(rule.ConditionTypeDesign ?? new ConditionTypeDesign(rule.ConditionTypeId));
    public string ActionOf(QVAIAction rule) =>
        GetActionTypeName(rule.ActionTypeDesign ?? new ActionTypeDesign(rule.ActionTypeId));

    protected string WithItem(string name, int index) => Items.ElementAtOrDefault(index)?.ItemDesign is { } design
        ? name.Replace("{" + index.ToString(CultureInfo.InvariantCulture) + "}", design.ItemDesignName,
                StringComparison.Ordinal)
        : name;
}
