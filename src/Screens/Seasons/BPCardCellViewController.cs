/*
 * Fills a card with one reward of the season pass and draws its state. Fill runs first: it stores
 * the reward and the track, sets what stays the same for that reward, and ends with UpdateUI.
 * UpdateUI can then run again at any time, because it works out frames, glow, points and rush
 * button anew from the reward, the pass and the points that the track shows. Unlocking and
 * collecting use it to bring the card up to date.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One reward of the pass: what it is, what it asks for, and whether it can be taken.</summary>
public sealed partial class BPCardCellViewController : Component
{
    /// <summary>
    /// Staggered is how far every second card is lowered; the widths are what a picture may take up
    /// at full padding, for faces and for all else.
    /// </summary>
    private const float Staggered = 10, WidthOfPicture = 100, WidthOfFace = 102;
    private static readonly Color Premium = Color.Of(255, 184, 48), Free = Color.Of(244, 249, 255),
        Reached = Color.Of(184, 247, 168), Taken = new(1, 1, 1, 0.45f), Locked = Premium with { A = 0.6f };

    [TemplateName("uIContent")] public SceneObject UIContent = null!;
    [TemplateName("cellFramelContainer")] public SceneObject CellFramelContainer = null!;
    [TemplateName("pointLine")] public SceneObject PointLine = null!;
    public Image glowImage = null!;
    [TemplateName("freeFrame")] public SceneObject FreeFrame = null!;
    public SceneObject premiumFrame = null!;
    public SceneObject readyFrame = null!;
    public Image rewardBackgroundImage = null!;
    public Image rewardBackgroundMaskFrame = null!;
    public Image rewardForegroundImage = null!;
    public SceneObject rays = null!;
    public Image rewardImage = null!;
    public SceneObject freeIcon = null!;
    public SceneObject premiumIcon = null!;
    [TemplateName("lockIcon")] public SceneObject LockIcon = null!;
    public SceneObject quantityUI = null!;
    public Image quantityCustomImage = null!;

    /// <summary>What a premium card brings as a bonus.</summary>
    [TemplateName("vIPFrame")] public SceneObject VIPFrame = null!;
    [TemplateName("vIPBonusRewardIcon")] public Image VIPBonusRewardIcon = null!;
    [TemplateName("vIPBonusRewardText")] public Label VIPBonusRewardText = null!;

    [TemplateName("quantityText")] public Label QuantityText = null!;
    [TemplateName("taskTitle")] public Label TaskTitle = null!;
    public Image flash = null!;
    public Particles sparks = null!;
    [TemplateName("collectedUI")] public SceneObject CollectedUI = null!;
    [TemplateName("pointUI")] public SceneObject PointUI = null!;
    public SceneObject freePoint = null!;
    public SceneObject premiumPoint = null!;
    public SceneObject donePoint = null!;
    public Particles unlockPointEffect = null!;
    [TemplateName("pointText")] public Label PointText = null!;
    public CostButton rushTierButton = null!;
    public OpacityGroup rushOpacity = null!;

    /// <summary>
    /// Null until Fill. IsReached and UpdateUI read it, so neither may be used before.
    /// </summary>
    private BPCardScrollViewController track = null!;

    /// <summary>In Vorazir, as the button says.</summary>
    private int rushCost;

    /// <summary>
    /// Starts as an empty design, so it isn't null before Fill.
    /// </summary>
    [NotCopied] public RewardDesign Reward { get; private set; } = new();

    private bool IsPremium => Reward.RewardType == RewardType.BattlePassPremium;

    /// <summary>The player has the points; a premium card may still need the pass.</summary>
    private bool IsReached => track.PointsShown >= Reward.PassPoints;

    /// <summary>
    /// Meant to run once per card, since the shift below adds to the position that the card already
    /// has.
    /// </summary>
    public void Fill(RewardDesign reward, int index, BPCardScrollViewController owner)
    {
        Reward = reward;
        track = owner;
        // Indexes 1, 3, 5 and so on sit 10 lower than their neighbours.
        if (index % 2 == 1) UIContent.AnchoredPosition -= new System.Numerics.Vector2(0, Staggered);
        // The first item stands for the whole reward. Without any, the title is "????" and no
        // quantity appears.
        var goods = reward.Goods.FirstOrDefault();
        (TaskTitle.Text, TaskTitle.Color) =
            goods == null ? ("????", Free) : (reward.RewardName, goods.GetRarityColor());
        // The quantity shows from 2 upwards; a missing item compares as false. A custom picture
        // takes the place of the text, so the next line has to look at whether one was shown.
        quantityCustomImage.ShowIfAny(goods?.quantity > 1 ? reward.Metadata?.CustomQuantitySpriteDesign : null);
        quantityUI.Active = goods?.quantity > 1 && !quantityCustomImage.Object.Active;
        QuantityText.Text = "x" + goods?.quantity.ToFormattedString(roundUp: false);
        ShowPicture(goods);
        // Takes the rarity colour from the title, which therefore has to be set by now.
        BPCardUI.ShowScenery(reward, TaskTitle.Color, rewardBackgroundImage, rewardBackgroundMaskFrame,
            rewardForegroundImage);
        ShowBonus();
        freeIcon.Active = !IsPremium;
        premiumIcon.Active = IsPremium;
        UpdateUI();
        // A track that skips progress updates keeps its cards still.
        if (!owner.skipUpdateProgress) Bob();
    }

    public void UpdateUI()
    {
        // Ready takes both: the reward can be collected, and the points that the track shows have
        // reached it.
        var (isTaken, isReady) = (Reward.HasClaimed, Reward.IsCollectable && IsReached);
        // Just one of the three frames is on: the ready frame takes the place of the free or
        // premium one.
        FreeFrame.Active = !IsPremium && !isReady;
        premiumFrame.Active = IsPremium && !isReady;
        readyFrame.Active = isReady;
        // A card that only lacks the pass glows, too.
        var isWaiting = IsReached && !isTaken && IsPremium && !SeasonManager.HasPass;
        glowImage.Object.Active = isReady || isWaiting;
        // Premium cards glow in the same gold with or without the pass, but at 60 percent opacity
        // while it is missing.
        glowImage.Color = (IsPremium, SeasonManager.HasPass) switch
        {
            (false, _) => Ready,
            (true, true) => Premium,
            (true, false) => Locked,
        };
        rays.Active = isReady;
        // Depends on the pass alone: points don't open the lock.
        LockIcon.Active = IsPremium && !SeasonManager.HasPass;
        // Of the done, free and premium points just one is on, and a claimed reward also loses its
        // number below.
        donePoint.Active = isTaken;
        CollectedUI.Active = isTaken;
        rewardImage.Color = isTaken ? Taken : Color.White;
        freePoint.Active = !isTaken && !IsPremium;
        premiumPoint.Active = !isTaken && IsPremium;
        PointText.Text = isTaken ? "" : Reward.PassPoints.ToString(CultureInfo.InvariantCulture);
        PointText.Color = IsReached ? Reached : Color.White;
        ShowRush();
    }

    /// <summary>Only the next card offers to buy the way to it.</summary>
    private void ShowRush()
    {
        var isNext = !track.skipUpdateProgress
            && SeasonManager.GetNextUnlockSeasonReward(out _)?.RewardDesignId == Reward.RewardDesignId;
        rushTierButton.Object.Active = isNext;
        if (!isNext) return;
        // Remembered as the price the player has seen. A click compares it with the current one
        // before anything is bought.
        rushCost = SeasonManager.RushCost;
        rushTierButton.ShowCost(rushCost.ToVorazirObject(), verb: "Rush".Translate());
        // Players without the pass are led to it instead.
        rushTierButton.Get<Button>()!.Dress(SeasonManager.HasPass ? "button.green" : "button.amber");
    }

    private void ShowBonus()
    {
        // Free cards show no bonus even if their design has one, and a premium card shows its
        // first.
        var bonus = IsPremium ? Reward.BonusRewardItems.FirstOrDefault() : null;
        VIPFrame.Active = bonus != null;
        if (bonus == null) return;
        VIPBonusRewardIcon.SetImageSprite(bonus.GetSpriteForReward());
        VIPBonusRewardText.Text = string.Create(CultureInfo.InvariantCulture, $"x{bonus.quantity}!");
    }

    /// <summary>Pixels stay whole: the padding says how much of the card's width a picture takes.</summary>
    private void ShowPicture(QVResourceGroup? goods)
    {
        // The reward's own sprite goes before that of its first item.
        var sprite = Reward.Sprite ?? goods?.GetSpriteForReward();
        rewardImage.SetImageSprite(sprite);
        // An empty sprite would mean a division by zero below, so the picture keeps its size.
        if (sprite is not { Width: > 0, Height: > 0 }) return;
        // Without metadata the padding counts as 100 percent, and values outside 0 to 100 are cut
        // to that range.
        var width = Math.Clamp((Reward.Metadata?.ImagePaddingPercent ?? 100) / 100f, 0, 1)
            * (goods?.resourceType == CurrencyType.Character ? WidthOfFace : WidthOfPicture);
        // Only whole factors from 1 up. For a width of 100, a sprite 24 wide gives 4.17, so it is
        // drawn 4 times as large, at 96. One that is 240 wide would round to 0 and keeps its own
        // size instead.
        var scale = MathF.Max(1, MathF.Round(width / sprite.Width));
        rewardImage.Object.Size = new(sprite.Width * scale, sprite.Height * scale);
    }
}
