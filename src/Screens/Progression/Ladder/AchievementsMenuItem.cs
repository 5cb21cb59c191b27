using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// An achievement on a card. Only the current step of a chain has one: its badge can be worn once it has been
/// collected.
/// </summary>
public sealed class AchievementsMenuItem : Component
{
    private const int LastPicture = 4, TopLevel = 3;
    private static readonly Color Plain = new(90 / 255f, 128 / 255f, 232 / 255f), Hinted = new(1, 0.5f, 0);

    public Image achievementIcon = null!;
    public Label achievementNameText = null!;
    public Label achievementDescriptionText = null!;
    public SceneObject achievementProgressBarFrame = null!;
    public Image achievementProgressBar = null!;
    public Label achievementProgressText = null!;
    public SceneObject achievementPrizePanel = null!;
    public Label achievementPrizeTitleText = null!;
    public SceneObject achievementPrizes = null!;
    public Template rewardPrefab = null!;
    public Button achievementHintButton = null!;
    public Button collectButton = null!;
    public Image collectPrizeIcon = null!;
    public Label collectText = null!;
    public Button useButton = null!;
    public Label useText = null!;

    /// <summary>The player's face and ribbon as they would be with the badge.</summary>
    public Image collectIcon = null!, collectRibbonIcon = null!;

    private QVAchievement? achievement;

    /// <summary>The list has to be shown again.</summary>
    [NotCopied] public Signal Changed { get; } = new();

    /// <summary>
    /// The player wants the reward. The panel asks for it: the card may be gone when the answer comes.
    /// </summary>
    [NotCopied] public Signal<QVAchievement> Collected { get; } = new();

    /// <param name="isFirst">Only the first card leads to what it asks for.</param>
    /// <param name="isCollecting">The answer is on its way.</param>
    public void UpdateUI(QVAchievement record, bool isFirst, bool isCollecting)
    {
        if (record.AchievementDesign is not { } design) return;
        achievement = record;
        achievementNameText.Text = design.AchievementTitle;
        achievementDescriptionText.Text = design.AchievementDescription;
        var isComplete = design.Level == TopLevel && record.Collected;
        var picture = isComplete ? LastPicture : Math.Min(LastPicture, design.Level);
        achievementIcon.SetImageSprite(
            SpriteManager.GetSpriteByKey("MissionArchiveIcon_" + picture.ToString(CultureInfo.InvariantCulture)));

        var isHinted = isFirst && !record.IsReached && design.GuideType != GuideType.None;
        achievementHintButton.Object.Active = isHinted;
        Get<Image>()!.Color = isHinted ? Hinted : Plain;

        achievementProgressBarFrame.Active = !record.Collected && !record.IsReached;
        achievementProgressBar.Fill = design.Goal > 0 ? Math.Min(1, (float)record.ProgressValue / design.Goal) : 0;
        achievementProgressText.Text =
            $"{Math.Min(record.ProgressValue, design.Goal)}/{design.Goal.ToFormattedString(roundUp: true)}";
        ShowPrizes(record, design.RewardStringParsed);

        collectButton.Object.Active = record.IsCollectable;
        collectButton.Interactable = !isCollecting;
        if (design.AchievementDesignId == TutorialManager.FirstGoal)
            TutorialObject.Mark(collectButton.Object, TutorialStep.CollectAchievementReward);
        else TutorialObject.Unmark(collectButton.Object);
        useButton.Object.Active = record.Collected && (design.SpriteId != 0 || design.RibbonSpriteId != 0);
        ShowUse(design);
    }

    public void CollectReward()
    {
        if (achievement is not { } record) return;
        SoundManager.Instance.PlaySound("vorazir.ogg");
        collectButton.Interactable = false;
        Collected.Raise(record);
    }

    /// <summary>Puts the badge on; a ribbon comes off the same way.</summary>
    public void UseBadge()
    {
        if (achievement is not { AchievementDesign: { } design }) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        var user = UserManager.Instance.user;
        if (design.SpriteId != 0) user.IconSpriteId = design.SpriteId;
        if (design.RibbonSpriteId != 0)
            user.RibbonSpriteId = user.RibbonSpriteId == design.RibbonSpriteId ? 0 : design.RibbonSpriteId;
        UserManager.Instance.UseAchievementIcon(achievement.AchievementId);
        GameController.CurrentUIManager?.UpdateUI();
        MainSceneUIManager.Instance.OrNull()?.UpdatePlayerInfo();
        Changed.Raise();
    }

    public void ShowHint()
    {
        if (achievement?.AchievementDesign is not { } design) return;
        if (!GuideController.CanAchieveGuide(design))
        {
            AlertController.ShowAlert("Error".Translate(),
                "You can't complete this achievement at this time. Please upgrade your ship in order to access this achievement.".Translate(),
                isError: true);
            return;
        }
        // Without a free bed the player would pay for new crew, and be no nearer to the achievement.
        if (design.AchievementType == AchievementType.Crew
            && ShipManager.Instance.PlayerShip?.BedObstacle is { } reason)
        {
            AlertController.ShowAlert(design.AchievementTitle, reason.Translate());
            return;
        }
        // Closing the panels ends the guide that ran before, so the new one starts after it.
        MenuPanelController.CloseAllMenuPanels();
        GuideController.Instance.StartGuide(design);
    }

    /// <summary>What was earned is shown on the button, which has room for one thing.</summary>
    private void ShowPrizes(QVAchievement record, List<QVResourceGroup> rewards)
    {
        var earned = record.IsCollectable && rewards.Count == 1 ? rewards[0] : null;
        collectPrizeIcon.Object.Active = earned != null;
        // In its own size an item's picture would stick out of the button.
        collectPrizeIcon.SetImageSprite(earned?.GetSpriteForReward(), nativeSize: false);
        collectText.Text = earned?.quantity.ToString(CultureInfo.InvariantCulture) ?? "Collect".Translate();
        achievementPrizePanel.Active = !record.Collected && earned == null && rewards.Count > 0;
        achievementPrizeTitleText.Text = "Prize".Translate().WithColon();
        achievementPrizes.DestroyChildren();
        foreach (var reward in rewards)
        {
            var prize = rewardPrefab.Make<TaskMenuItemReward>(achievementPrizes);
            prize.SetReward(reward);
            prize.quantityText.Text = reward.quantity.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void ShowUse(AchievementDesign design)
    {
        var user = UserManager.Instance.user;
        var isIconWorn = design.SpriteId == 0 || user.IconSpriteId == design.SpriteId;
        var isRibbonWorn = design.RibbonSpriteId == 0 || user.RibbonSpriteId == design.RibbonSpriteId;
        var isWorn = isIconWorn && isRibbonWorn;
        collectIcon.SetImageSprite(design.SpriteId == 0 ? user.Face : Designs.Find<SpriteDesign>(design.SpriteId),
            nativeSize: false);
        collectRibbonIcon.ShowIfAny(
            Designs.Find<SpriteDesign>(design.RibbonSpriteId != 0 ? design.RibbonSpriteId : user.RibbonSpriteId));
        useButton.Interactable = !isWorn || design.RibbonSpriteId != 0;
        useText.Text = UseOf(design, isWorn);
    }

    private static string UseOf(AchievementDesign design, bool isWorn)
    {
        var hasRibbon = design.RibbonSpriteId != 0;
        if (isWorn) return (hasRibbon ? "Remove" : "Selected").Translate();
        if (!hasRibbon) return "Pin".Translate();
        return (design.SpriteId == 0 ? "Ribbon" : "Select").Translate();
    }
}
