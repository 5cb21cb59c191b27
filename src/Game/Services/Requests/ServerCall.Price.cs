using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a call costs.</summary>
public sealed partial class ServerCall
{
    private readonly List<QVResourceGroup> price = [];
    private readonly List<QVResourceGroup> taken = [];

    /// <summary>
    /// The price that the server will take for the call. It is taken off the balances shown when the call is sent, and
    /// given back after a refusal, even if the panel that asked is gone. No other code takes it.
    /// </summary>
    public ServerCall Costs(params IEnumerable<QVResourceGroup?>? parts)
    {
        price.AddRange(parts?.OfType<QVResourceGroup>().Where(static part => part.quantity > 0) ?? []);
        return this;
    }

    /// <summary>
    /// The price for time that is left. It can fall while the call is on its way, so the answer brings the balance.
    /// </summary>
    public ServerCall Rushes(double secondsLeft, Haste haste) =>
        Costs(secondsLeft > 0
            ? SharedManager.RushPrice(secondsLeft, haste).ToVorazirObject()
            : null).Read<QVUser>("User", static newest =>
        {
            // It ignores the price of what was done since. Once everything is answered, the balances are asked for
            // anyway.
            if (CallLine.Current.IsEmpty) UserManager.Instance.TakeBalances(newest);
        });

    /// <summary>
    /// Says whether the server may use Vorazir to buy what is missing from the price. The balances shown have already
    /// paid for that: after a refusal they are asked for, even if the panel that asked is gone.
    /// </summary>
    public ServerCall Converts(string field, bool isAllowed) => With(field, isAllowed).Failed(_ =>
    {
        if (isAllowed) CallLine.Current.Doubt();
    });

    private void Pay()
    {
        if (price.Count == 0 || WillBeDropped) return;
        foreach (var part in price)
        {
            if (PaymentHelper.Take(part)) taken.Add(part);
        }
        ShowBalances();
    }

    /// <summary>
    /// Gives back what was taken for a refused call. Balances that the
    /// refusal brings are read afterwards: they are the right ones.
    /// </summary>
    private void GiveBack()
    {
        if (taken.Count == 0) return;
        taken.ForEach(PaymentHelper.GiveBack);
        taken.Clear();
        ShowBalances();
    }

    /// <summary>Whether the server may have taken or changed something of the player's.</summary>
    private bool MayHaveActed(bool isAwaited) =>
        price.Count > 0 || isAwaited && !isHarmless && Kind == CallKind.Change;

    private void ShowBalances() => Log.Guard(() =>
    {
        if (price.Exists(static part => part.resourceType == CurrencyType.Item))
            GameController.CurrentUIManager?.UpdateAllResourcePanels();
        else GameController.CurrentUIManager?.UpdateResourcePanel();
    });
}
