/*
 * Fetches the rewards of a challenge and runs each box through its stages: flying in, waiting for
 * a tap, and open. Begin asks the server, RewardsDownloaded fetches the pictures, and
 * ShowRewardsPanel starts the flight that ends in Settle. A tap goes through CollectSingleBox to
 * OpenBox, and ShowWayBack checks after each opening whether any box is still closed. Show skips
 * the server and starts with rewards it is given. A box's stage is kept in its button and its
 * quantity text, not in a field of its own.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Hands out what a finished challenge has brought: boxes grow and blink, and the player breaks them open.
/// </summary>
public sealed partial class RewardCollectionSceneController : ShowcaseScene<RewardCollectionSceneController>
{
    /// <summary>The prices in Vorazir above which a reward counts as rare, and how rare.</summary>
    private static readonly (int Above, Rarity Rarity)[] Worth =
    [
        (1000, Rarity.Legendary), (600, Rarity.Hero), (250, Rarity.Epic), (150, Rarity.Unique), (70, Rarity.Elite)
    ];

    /// <summary>
    /// Empty until the server answers or Show is called. Begin takes a filled list as a sign that
    /// the boxes are already on show.
    /// </summary>
    private List<QVResourceGroup> challengeRewards = [];

    public Image background = null!;
    public OpacityGroup rewardsPanel = null!;
    public RewardItemBox[] rewardBoxes = null!;
    public Button collectButton = null!;

    [PerSession] public static partial ChallengeDesign? currentChallenge { get; set; }

    /// <summary>Leaves the current scene for this one, even if some downloads failed.</summary>
    public static void Open(ChallengeDesign? challenge)
    {
        currentChallenge = challenge;
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.ScratchyScene);
        AlertController.StartAssetDownload(files, endAction: static _ =>
        {
            MessageManager.BlockInboxAlertMessages = true;
            GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.RewardCollectionScene));
        });
    }

    /// <summary>
    /// The scene begins even without a challenge, and Begin then reports the error itself.
    /// </summary>
    protected override bool CanBegin => true;

    /// <summary>Opens all boxes. The way back shows once the last one is open.</summary>
    public void CollectAndReturn()
    {
        collectButton.Object.Active = false;
        SoundManager.Instance.PlaySound("Click.ogg");
        for (var i = 0; i < rewardBoxes.Length; i++)
        {
            // Skips boxes without a reward, which are off as a whole, and boxes already opened,
            // whose closed picture is off.
            if (rewardBoxes[i].realBox.Object.ActiveInScene) CollectSingleBox(i);
        }
    }

    /// <summary>Opens a box. Further taps do nothing.</summary>
    public void CollectSingleBox(int index)
    {
        var box = rewardBoxes[index];
        // The button doubles as the box's state: off during the flight, on once Settle has
        // finished, and off for good after the first tap.
        if (!box.button.Interactable) return;
        box.button.Interactable = false;
        box.punch.StopAnimation();
        AnimationManager.CreateAnimationObject(
            AnimationManager.Instance.GetAnimationByKey("AI-battle-collect_Animation"),
            "AnimationObject", box.Object.Position, box.Object, scale: 0.5f, endAction: () =>
            {
                if (box.IsAlive()) OpenBox(box);
            });
    }

    protected override void Begin()
    {
        background.SetImageSprite((SceneViewManager.Instance.CurrentQvBackground
            ?? SceneViewManager.Instance.Choose(BackgroundType.Main))?.BackgroundSprite, nativeSize: false);
        // Comes on when the first box has settled, since no box can be opened before that.
        collectButton.Interactable = false;
        // Rewards known beforehand are already on show.
        if (challengeRewards.Count > 0) return;
        rewardsPanel.Alpha = 0;
        if (currentChallenge is not { } challenge)
        {
            AlertController.ShowReloadAlert("No challenge event assigned!".Translate(), "Error");
            return;
        }
        // A player who has won more than the challenge asks for gets a first box of another colour.
        for (var i = 0; i < rewardBoxes.Length; i++)
            rewardBoxes[i].Dress(i == 0 && UserManager.Instance.user.ChallengeWins > challenge.ChallengeScoringArgument
                ? "white"
                : "black");
        ChallengeManager.Instance.CollectChallengeReward(challenge.ChallengeDesignId, RewardsDownloaded);
    }

    private void RewardsDownloaded(QVServerMessage? error, List<QVResourceGroup>? rewards)
    {
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        // With no rewards all boxes are turned off, and ShowWayBack then shows the return button
        // at once.
        challengeRewards = rewards ?? [];
        var files = new HashSet<int>();
        foreach (var reward in challengeRewards) AssetDownloadHelper.ExtractFileIds(files, reward);
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.BattleScene);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (this.IsAlive()) ShowRewardsPanel();
        });
    }

    /// <summary>Shows rewards that are already known.</summary>
    internal void Show(List<QVResourceGroup> rewards)
    {
        challengeRewards = rewards;
        foreach (var box in rewardBoxes) box.Dress("black");
        ShowRewardsPanel();
    }

    private void ShowRewardsPanel()
    {
        rewardsPanel.FadeTo(1, 0.5);
        for (var i = 0; i < rewardBoxes.Length; i++)
        {
            var box = rewardBoxes[i];
            // Box i holds reward i: with three rewards, boxes 0 to 2 are on and the rest are off.
            box.Object.Active = i < challengeRewards.Count;
            if (!box.Object.Active) continue;
            var reward = challengeRewards[i];
            box.itemReward = reward;
            box.picture.ShowLarge(reward.GetSpriteForReward(), width: 88, height: 72);
            box.picture.Alpha = 0;
            // Hiding the text also makes IsOpen false. This has to happen before ShowWayBack runs
            // at the end, or a box could count as open already.
            box.quantityText.Object.Active = false;
            box.button.Interactable = false;
            box.quantityText.Text = reward.quantity.ToString(CultureInfo.InvariantCulture);
            Run(Blink(box, RarityOf(reward).RarityColor()));
            box.Object.ScaleTo(new Vector3(3, 3, 1), 1.5).With(Ease.QuadIn).Then(() => Settle(box));
        }
        ShowWayBack();
    }

    private static IEnumerator<Wait> Blink(RewardItemBox box, Color color)
    {
        // Neighbouring borders swap colours: in turn 0 border 1 is coloured and border 0 white,
        // and 0.08 seconds later it is the other way round. It ends when Settle turns border 0
        // off.
        for (var turn = 0; box.IsAlive() && box.layers[0].Object.Active; turn++)
        {
            for (var i = 0; i < box.layers.Length; i++) box.layers[i].Color = (i + turn) % 2 == 1 ? color : Color.White;
            yield return Wait.Seconds(0.08);
        }
    }

    /// <summary>Puts a box on the shelf after its flight.</summary>
    private void Settle(RewardItemBox box)
    {
        // Made transparent before it is turned on, so that the closed box fades in and doesn't pop
        // up.
        box.realBox.Alpha = 0;
        box.realBox.Object.Active = true;
        box.realBox.FadeTo(1, 0.5);
        // The other border stays round the closed box, and goes with it.
        box.layers[1].Object.SetParent(box.realBox.Object);
        box.layers[0].FadeTo(0, 0.5).Then(() => box.layers[0].Object.Active = false);
        box.Object.Shake(new Vector2(0.25f), 1);
        box.Object.ScaleTo(Vector3.One, 0.2, delay: 1).Then(() =>
        {
            box.button.Interactable = true;
            collectButton.Interactable = true;
            // Each box waits a random 1 to 3 seconds, so that they don't all start to punch
            // together. By then the box may be gone or tapped, hence the second check.
            SharedManager.DelayAction(() =>
            {
                if (box.IsAlive() && box.button.Interactable) box.punch.StartAnimation(0.5f);
            }, 1 + Random.Shared.NextSingle() * 2);
        });
    }

    private void OpenBox(RewardItemBox box)
    {
        SharedManager.DelayAction(() =>
        {
            if (box.IsAlive())
                AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("ShipDestroy"),
                    "AnimationObject", box.Object.Position, box.Object);
        }, 0.2f);
        box.realBox.Object.ScaleTo(new Vector3(2, 2, 1), 0.5);
        box.realBox.Object.Shake(new Vector2(10), 1).Then(() =>
        {
            box.realBox.Object.Active = false;
            // The opened box is a disabled button, which would dim its picture and text.
            box.picture.Alpha = 1;
            box.quantityText.Color = Color.White;
            // This makes IsOpen true, so it must come before ShowWayBack, or the last box would
            // still count as closed.
            box.quantityText.Object.Active = true;
            box.light.Active = true;
            ShowWayBack();
        });
    }

    /// <summary>Shows the way back once every box is open.</summary>
    private void ShowWayBack()
    {
        if (rewardBoxes.Any(static box => box.Object.Active && !box.IsOpen)) return;
        collectButton.Object.Active = false;
        returnButton.Object.Active = true;
    }

    /// <summary>
    /// Items and crew take the rarity of their design, whatever the quantity, and count as common
    /// if the design isn't found. Everything else is judged by its amount.
    /// </summary>
    private static Rarity RarityOf(QVResourceGroup reward) => reward.resourceType switch
    {
        CurrencyType.Item => Designs.Find<ItemDesign>(reward.resourceId)?.Rarity ?? Rarity.Common,
        CurrencyType.Character => Designs.Find<CharacterDesign>(reward.resourceId)?.Rarity ?? Rarity.Common,
        _ => RarityByWorth(reward),
    };

    private static Rarity RarityByWorth(QVResourceGroup reward)
    {
        // The limits run from high to low and the first one exceeded wins, so their order matters.
        // 200 Vorazir fails at 1000, 600 and 250 but exceeds 150, which gives Unique. Exactly 70
        // exceeds nothing and is Common. For other resources the limit is converted, not the
        // quantity.
        foreach (var (vorazir, rarity) in Worth)
        {
            var above = reward.resourceType == CurrencyType.Vorazir
                ? vorazir
                : SharedManager.ConvertVorazirCostToResourceCost(vorazir);
            if (reward.quantity > above) return rarity;
        }
        return Rarity.Common;
    }
}
