namespace Quorvane.Game;

/// <summary>Offers that are paid for in the game, and what belongs to them.</summary>
public partial class UserManager
{
    /// <summary>Buys the offer of the day. The goods arrive by letter, and the new balances are requested.</summary>
    /// <param name="allowConversion">Whether what is missing is bought with Vorazir.</param>
    public void PurchaseCatalog(int argument, QVResourceGroup price, bool allowConversion,
        QVSTypedActionCompletionHandler<ServerPurchase>? successAction) =>
            Call("/UserService/PurchaseCatalog2").With("argument", argument)
                .Converts("allowConversion", allowConversion).CheckedByLogin().Token().Post().Costs(price)
                .Read<QVUser>("User", newest =>
                {
                    user.LastCatalogPurchaseDate = newest.LastCatalogPurchaseDate;
                    user.MapDayFromUser(newest);
                })
                .Then(ShipManager.Instance.Recount)
                .Send(failure => successAction?.Invoke(new ServerPurchase { error = failure }));

    /// <summary>Buys an offer for its price in goods.</summary>
    public void PurchasePromotion(int promotionDesignId, Action<QVServerMessage?>? endAction) =>
        new RewardHelper.Gains().Read(Call("/UserService/PurchasePromotion").Shared()
            .Checked(ServerCall.Time, promotionDesignId, ServerCall.LoginToken, Configuration.ChecksumKey)
            .With("promotionDesignId", promotionDesignId).Token().Post()
                .Costs(PromotionManager.GetPromotionDesignByID(promotionDesignId)?.CostItems))
            .Read<QVUser>("User", newest =>
            {
                TakeNewest(newest);
                PromotionManager.Instance.ResetPromotionCache();
            })
            .ReadText("Research", ResearchManager.Instance.ParseResearch)
            .Unreadable(QVServerMessage.BrokenOnTheWay).Send(endAction);

    /// <summary>A member's boost, without a video.</summary>
    public void VIPBoost(Action<QVServerMessage?, ErrorCode>? endAction) =>
        TakeAdReward(Call("/UserService/VIPBoost")
                .Checked(ServerCall.Time, user.Id, ServerCall.LoginToken, Configuration.ChecksumKey).Token().Post(),
            HandOn(endAction));

    /// <summary>A member's reward, without the video.</summary>
    public void AddVIPAdRewards(AdIntention intention, Action<QVServerMessage?>? endAction) =>
        TakeAdReward(Call("/UserService/AddVIPAdRewards").CheckedByLogin().Token().Json(intention), endAction);

    /// <summary>The video that was announced last has been seen to its end.</summary>
    public void ClaimAdReward(Action<QVServerMessage?>? endAction) =>
        TakeAdReward(Call("/AdvertService/Seen").Token().Post(), endAction);

    /// <summary>The reply holds whatever the reward has changed: rooms, the ship's date, the player.</summary>
    private void TakeAdReward(ServerCall call, Action<QVServerMessage?>? endAction) =>
        call.ReadText("Room", RoomManager.UpdateMainShipRoom)
            .Read<QVShip>("Ship", static ship => ShipManager.Instance.PlayerShip?.MapUpdateDateFrom(ship))
            .Read<QVUser>("User", TakeNewest)
            .Then(static () => GameController.CurrentUIManager?.UpdateAllResourcePanels()).Send(endAction);

    /// <summary>Says what the next video pays for. Show it only if this succeeds.</summary>
    public void SetAdIntention(RewardVideoIntention intention, int argument, Action<bool> endAction) =>
        Call("/UserService/SetAdvertisementIntent").With("intent", intention).With("argument", argument)
            .Field("rewardVideoIntention", intention).Field("rewardVideoIntentionArgument", argument).Token()
            .Send(failure =>
            {
                endAction(failure == null);
                if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
            });

    /// <summary>Supports a creator for a while.</summary>
    public void SetCreatorCode(string code, Action<QVServerMessage?, ErrorCode>? endAction) =>
        Call("/UserService/SetCreatorCode").With("creatorCode", code).Field("creatorCode", code).Token()
            .Read<QVUser>("User", TakeNewest).Send(HandOn(endAction));

    /// <summary>Passes on how a call ended. A failure that no caller handles is shown.</summary>
    private static Action<QVServerMessage?> HandOn(Action<QVServerMessage?, ErrorCode>? endAction) => failure =>
    {
        if (endAction != null) endAction(failure, failure?.ErrorCode ?? ErrorCode.NoError);
        else if (failure != null) AlertController.ShowReloadAlert(failure.Message);
    };
}
