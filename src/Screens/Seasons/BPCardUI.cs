using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A card of the pass outside its track: what it brings, and more when tapped.</summary>
public sealed class BPCardUI : Component
{
    private const double Between = 0.1, AppearTime = 0.2;
    private const float TintOpacity = 41 / 255f;

    private RewardDesign card = new();

    public Image rewardImage = null!;
    public Image rewardBackgroundImage = null!;
    public Image rewardBackgroundMaskFrame = null!;
    public Image rewardForegroundImage = null!;
    public SceneObject chip = null!;
    public Label countText = null!;
    [TemplateName("taskTitle")] public Label TaskTitle = null!;

    /// <param name="index">Cards appear one after another.</param>
    public void UpdateUI(RewardDesign shown, int index)
    {
        card = shown;
        var goods = shown.Goods.FirstOrDefault();
        rewardImage.SetImageSprite(shown.Sprite ?? goods?.GetSpriteForReward());
        chip.Active = goods?.quantity > 1;
        countText.Text = string.Create(CultureInfo.InvariantCulture, $"x{goods?.quantity}");
        TaskTitle.Text = shown.RewardName;
        TaskTitle.Color = goods?.GetRarityColor() ?? Color.White;
        ShowScenery(shown, TaskTitle.Color, rewardBackgroundImage, rewardBackgroundMaskFrame, rewardForegroundImage);
        Object.LocalScale = new Vector3(0, 0, 1);
        Object.ScaleTo(Vector3.One, AppearTime, index * Between);
    }

    /// <summary>
    /// A place behind the picture, tinted like the title, and something in front of it that hides where a portrait
    /// ends.
    /// </summary>
    internal static void ShowScenery(RewardDesign card, Color title, Image behind, Image tint, Image before)
    {
        behind.ShowIfAny(card.BackgroundSprite);
        tint.Object.Active = behind.Object.Active;
        tint.Color = title with { A = TintOpacity };
        before.ShowIfAny(card.BackgroundSprite == null ? null : card.Metadata?.RewardForegroundSpriteDesign);
    }

    /// <summary>
    /// Explains the crew member or the item that a card brings, and nothing else. On a locked card, a button leads to
    /// the pass.
    /// </summary>
    /// <param name="canPurchasePremium">False where the pass is already for sale.</param>
    public static void ShowRewardInfo(RewardDesign card, bool canPurchasePremium)
    {
        if (card.Goods.FirstOrDefault() is not { } goods) return;
        var isLocked = canPurchasePremium && card.RewardType == RewardType.BattlePassPremium
            && UserManager.Instance.user.UserSeason?.IsVIP != true;
        var (action, text, description) = isLocked
            ? ((Action?)(() => BPVIPInfoPanel.Open()), "Get Premium".Translate(),
                "Get Premium Pass to unlock this reward!".Translate())
            : (null, "", "");
        if (goods.resourceType == CurrencyType.Character && Designs.Find<CharacterDesign>(goods.resourceId) is { } crew)
            MenuPanelController.Open<BPCrewInfoPanel>(panel => panel.Fill(crew, action, text, description),
                "BattlePass/BPCrewInfoPanel");
        else if (goods.resourceType == CurrencyType.Item && Designs.Find<ItemDesign>(goods.resourceId) is { } item)
            SharedManager.ShowItemInfoPanel(item, action, text, description);
    }

    private void BPCardClicked() => ShowRewardInfo(card, canPurchasePremium: false);
}
