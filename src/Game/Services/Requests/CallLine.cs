using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How a call relates to the others.</summary>
public enum CallKind
{
    /// <summary>The call goes at once, even if others are under way.</summary>
    Aside,

    /// <summary>The call changes nothing, but its answer is only of use if nothing changes in the meantime.</summary>
    Question,

    /// <summary>The player did something.</summary>
    Change,
}

/// <summary>
/// The order in which the server hears what the player did, however unreliable the connection is: a purchase must not
/// overtake the gas that pays for it. Changes go one after another. A question waits for the changes before it.
/// </summary>
internal sealed class CallLine
{
    private static readonly SessionValue<CallLine> Shared = new(static () => new CallLine());

    /// <summary>The numbers of the changes without an answer, in their order.</summary>
    private readonly List<int> open = [];

    private int next = 1;
    private int lost;
    private bool isUnsure;

    public static CallLine Current => Shared.Value;

    public bool IsEmpty => open.Count == 0;

    /// <summary>
    /// Takes a number. A question gets the next change's, which it doesn't hold up; a call aside needs none, and
    /// gets 0.
    /// </summary>
    public int Enter(CallKind kind)
    {
        if (kind == CallKind.Aside) return 0;
        if (kind == CallKind.Question) return next;
        var number = next;
        open.Add(number);
        next++;
        return number;
    }

    public void Leave(CallKind kind, int number)
    {
        // Another change was made before the answer to this one came.
        if (kind == CallKind.Change && open.Remove(number)) isUnsure |= IsOvertaken(number + 1);
    }

    /// <summary>Whether all changes before this number have their answers.</summary>
    public bool IsTurnOf(int number) => open.Count == 0 || open[0] >= number;

    /// <summary>
    /// Whether the player did something since this number was the next: an answer to it knows nothing of that.
    /// </summary>
    public bool IsOvertaken(int number) => next > number;

    /// <summary>
    /// True once if balances must be asked for: while changes were under way, the answer to one may have brought a
    /// balance that ignored the price of the next.
    /// </summary>
    public bool TryClearDoubt()
    {
        if (!isUnsure || !IsEmpty) return false;
        isUnsure = false;
        return true;
    }

    /// <summary>Notes that the balances shown may not be those that the server keeps.</summary>
    public void Doubt() => isUnsure = true;

    /// <summary>
    /// Notes that a change got no answer, and may have been made or not. Those after it built on it and are no longer
    /// sent.
    /// </summary>
    public void Break()
    {
        lost = next - 1;
        isUnsure = true;
    }

    /// <summary>Whether a change comes after one that got no answer.</summary>
    public bool IsBroken(CallKind kind, int number) => kind == CallKind.Change && number <= lost;
}
