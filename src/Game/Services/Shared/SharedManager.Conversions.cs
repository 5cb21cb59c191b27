namespace Quorvane.Game;

/// <summary>Buying what the player lacks at the moment of a purchase.</summary>
public partial class SharedManager
{
    /// <param name="reward">The price.</param>
    public static void ConvertVorazirToSupplies(int amount, QVResourceGroup reward,
        QVSTypedActionCompletionHandler<ServerPurchase>? endAction)
    {
        if (!EnsureCanPay(reward)) return;
        ShowPurchaseWait();
        UserManager.Instance.BuySuppliesWithVorazir(amount, endAction, AlertController.HideWaitPanel);
    }

    /// <param name="ignoreServerCall">Only the balances shown change: the caller's own request tells the server to
    /// convert. Items that are bought come with its answer.</param>
    public static void ConvertVorazirToResource(QVResourceGroup item, QVResourceGroup reward,
        QVSTypedActionCompletionHandler<ServerPurchase>? endAction, bool ignoreServerCall = false)
    {
        if (!ignoreServerCall && item.resourceType == CurrencyType.Supply)
        {
            ConvertVorazirToSupplies(item.quantity, reward, endAction);
            return;
        }
        if (!EnsureCanPay(reward)) return;
        if (ignoreServerCall)
        {
            if (item.resourceType != CurrencyType.Item) ShowExchange();
            endAction?.Invoke(new ServerPurchase { useVorazirConversion = true });
            return;
        }
        ShowPurchaseWait();
        UserManager.Instance.BuyItemWithVorazir(item.resourceType switch
        {
            CurrencyType.Gas => QVResourceGroup.GasItemDesignId,
            CurrencyType.Mineral => QVResourceGroup.MineralItemDesignId,
            _ => item.resourceId,
        }, item.quantity, endAction, AlertController.HideWaitPanel);

        void ShowExchange()
        {
            UserManager.Vorazir -= reward.quantity;
            if (item.resourceType == CurrencyType.Supply) UserManager.Supplies += item.quantity;
            else if (item.QvItem is { } held) held.Quantity += item.quantity;
            GameController.CurrentUIManager?.UpdateResourcePanel();
        }
    }

    public static void ConvertVorazirToResources(QVItem item1, int amount1, QVItem item2, int amount2,
        QVResourceGroup reward, QVSTypedActionCompletionHandler<ServerPurchase>? endAction)
    {
        if (!EnsureCanPay(reward)) return;
        ShowPurchaseWait();
        UserManager.Instance.BuyItemsWithVorazir(item1.ItemDesignId, amount1, item2.ItemDesignId, amount2, endAction,
            AlertController.HideWaitPanel);
    }

    /// <summary>Says that a price can't be paid, and leads to the bank where the player can buy more.</summary>
    public static void ShowInsufficientVorazirDialogue(QVResourceGroup cost)
    {
        const string Bank = "BankMenuPanel";
        var name = cost.GetRewardName();
        var title = "Not enough {0}".Filled(name);
        if (UserManager.stationLogin || !MenuPanelController.Exists(Bank))
        {
            AlertController.ShowAlert(title, "You don't have enough {0} to make this purchase.".Filled(name),
                isError: true);
            return;
        }
        AlertController.ShowOptionPanel(title,
            "You require {0} more {1} for this purchase. Would you like to visit the Bank to buy more {1}?".Filled(
                (cost.quantity - UserManager.Vorazir).ToVorazirObject().Written, name),
            static () =>
            {
                // The repairs panel would be in front of the bank.
                AlertController.HideShipRepairsPanel();
                (MenuPanelController.Uncover<IBank>()
                    ?? GameController.CurrentUIManager?.OpenMenuPanel(Bank)?.Get<IBank>())?.ShowPacks();
            });
    }

    /// <summary>False when the player has too little, and is told so.</summary>
    private static bool EnsureCanPay(QVResourceGroup price)
    {
        if (UserManager.Vorazir >= price.quantity) return true;
        ShowInsufficientVorazirDialogue(price);
        return false;
    }

    private static void ShowPurchaseWait() => AlertController.ShowWaitPanel("Please wait...".Translate());
}
