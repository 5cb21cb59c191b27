/*
 * Offers one cargo item for a price and marks the box as gone once it is bought. Show must come
 * first, since it stores the goods, the price and the daily mark that the other methods use. A
 * purchase runs from BuyItem, with a question if needed, through Cover to ConfirmBuyItem, which
 * collects the reward and ends the animation in Close.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A box of goods aboard the dropship, available once a day.</summary>
public sealed class CargoBox : Component
{
    /// <summary>
    /// The limit is inclusive and concerns only Vorazir: a price of 100 asks first, while 99 asks
    /// only if the item has a warning.
    /// </summary>
    private const int MinToConfirm = 100;
    private const double EnterTime = 1;
    private const float PictureHeight = 48;
    private static readonly Color Bought = new(0.4f, 0.4f, 0.4f);

    private DailyRewardStatus dailyRewardStatus;
    private QVResourceGroup rewardItem = null!;
    private QVResourceGroup costResourceGroup = null!;

    public Image itemIcon = null!;
    public Label itemNameText = null!;
    public Label itemQuantityText = null!;
    public CostButton buyButton = null!;
    public Label gone = null!;

    public void Show(QVResourceGroup goods, QVResourceGroup price, DailyRewardStatus status)
    {
        rewardItem = goods;
        costResourceGroup = price;
        dailyRewardStatus = status;
        itemIcon.SetImageSprite(goods.GetSpriteForReward());
        // The picture grows by whole steps, so that its pixels stay even.
        var steps = MathF.Max(1, MathF.Floor(PictureHeight / itemIcon.Object.Height));
        // A picture 20 high gives 48 / 20 = 2.4, so it is drawn at twice its size. One 60 high
        // gives 0, which the minimum raises to 1, so large pictures are never shrunk.
        itemIcon.Object.LocalScale = new(steps, steps, 1);
        itemNameText.Text = goods.GetRewardName();
        itemQuantityText.Text = string.Create(CultureInfo.InvariantCulture, $"x{goods.quantity}");
        ShowPrice();
        // The mark is already set on the user if this box was bought earlier today, so it opens in
        // its final state without the animation.
        if (UserManager.Instance.user.UserHasDailyRewardStatus(status)) Close();
    }

    public void ShowPrice() =>
        buyButton.ShowCost(costResourceGroup, PaymentHelper.CurrencyLackAmount(costResourceGroup) == 0);

    private void ShowItemInfo() => SharedManager.ShowInfoPanel(rewardItem);

    private void BuyItem()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var item =
            rewardItem.resourceType == CurrencyType.Item ? Designs.Find<ItemDesign>(rewardItem.resourceId) : null;
        // A limit is tested before anything else, so the player isn't asked to confirm goods that
        // can't be taken.
        if (rewardItem.LimitObstacle is { } reason)
            AlertController.ShowAlert("Maximum Limit Reached".Translate(), reason.Translate(), isError: true);
        else if (ItemWarning.Of(item) != null
            || costResourceGroup is { resourceType: CurrencyType.Vorazir, quantity: >= MinToConfirm })
        {
            var question = "Are you sure you want to purchase {0} for {1} {2}?".Filled(
                $"<color=lime>{rewardItem.GetOfferedName()}</color>", costResourceGroup.Written,
                costResourceGroup.GetRewardName());
            AlertController.ShowOptionPanel("Confirmation".Translate(), ItemWarning.Below(question, item), yes =>
            {
                if (yes) Cover();
            });
        }
        else Cover();
    }

    private void Cover() => CostCheck.Cover(Object, [costResourceGroup], ConfirmBuyItem);

    private void ConfirmBuyItem()
    {
        // The animation below starts without waiting for this answer. The callback is static and
        // uses nothing of the box, so it doesn't matter whether the box still exists when the
        // answer comes.
        UserManager.Instance.CollectDailyReward(dailyRewardStatus, rewardItem.resourceId, static response =>
        {
            if (response.hasError) AlertController.ShowReloadAlert(response.Message);
            else GameController.CurrentUIManager?.UpdateAllResourcePanels();
        });
        SoundManager.Instance.PlaySound("vorazir.ogg");
        itemIcon.FadeTo(0, EnterTime);
        // Runs as long as the fade, so the picture slides 25 to the left while it vanishes, and
        // only then does Close grey the box.
        itemIcon.Object.MoveAnchoredTo(itemIcon.Object.AnchoredPosition - new System.Numerics.Vector2(25, 0), EnterTime)
            .Then(Close);
        itemQuantityText.Object.Active = false;
        // Hidden at once and not only in Close, so that the button can't be pressed again during
        // the animation.
        buyButton.Object.Active = false;
    }

    private void Close()
    {
        Get<Image>()!.Color = Bought;
        itemIcon.Object.Active = false;
        itemQuantityText.Object.Active = false;
        itemNameText.Object.Active = false;
        buyButton.Object.Active = false;
        gone.Object.Active = true;
    }
}
