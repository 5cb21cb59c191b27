using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a call costs.</summary>
public sealed partial class ServerCall
{
    private readonly List<QVResourceGroup> price = [];
    private readonly List<QVResourceGroup> taken = [];

    /// <summary>
    /// The price that the server will take for the call. It leaves the shown balances when the call is sent and comes
    /// back with a refusal, even if the panel that asked is gone. No other code takes it.
    /// </summary>
    public ServerCall Costs(params IEnumerable<QVResourceGroup?>? parts)
    {
        price.AddRange(parts?.OfType<QVResourceGroup>().Where(static part => part.quantity > 0) ?? []);
        return this;
    }

    /// <summary>
    /// The price for time that is left. It can fall while the call is on its way, so the answer brings the balance.
    /// </summary>
    public ServerCall Rushes(double secondsLeft, bool freeTime) =>
        Costs(secondsLeft > 0
            ? SharedManager.GetSpeedUpCostWithConstructionTime(secondsLeft, freeTime).ToVorazirObject()
            : null).Read<QVUser>("User", UserManager.Instance.TakeBalances);

    /// <summary>
    /// Whether the server buys for Vorazir what is missing of the price. The balances shown have paid
    /// for that already: after a refusal they are asked for, also when the panel that asked is gone.
    /// </summary>
    public ServerCall Converts(string field, bool isAllowed) => With(field, isAllowed).Failed(_ =>
    {
        if (isAllowed) CallLine.Current.Doubt();
    });

    private void Pay()
    {
        if (price.Count == 0 || (isGuarded && manager.IsUnderWay(name))) return;
        taken.AddRange(price.Where(PaymentHelper.Take));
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

    /// <summary>
    /// The balances are asked for if a price was shown as paid and may not have been. An unanswered change has been
    /// made or not, and the player has to be told if the caller is gone.
    /// </summary>
    private void TellUnanswered(QVServerMessage message, bool isAwaited, bool isHeard)
    {
        if (price.Count > 0) CallLine.Current.Doubt();
        if (message.HasNoAnswer && !isHeard && (price.Count > 0 || isAwaited && !isHarmless && Kind == CallKind.Change))
            AlertController.ShowReloadAlert(message.Message);
    }

    private void ShowBalances() => Log.Guard(() =>
    {
        if (price.Exists(static part => part.resourceType == CurrencyType.Item))
            GameController.CurrentUIManager?.UpdateAllResourcePanels();
        else GameController.CurrentUIManager?.UpdateResourcePanel();
    });
}
