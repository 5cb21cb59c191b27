/*
 * Uses up one crate as soon as the scene begins and shows what came out of it. Begin starts two
 * chains: UseItem, whose answer goes through RewardItemReceived to PutInside, and the settings and
 * picture download, which ends in ShowCrate. They may finish in either order, so both call
 * UpdateOpenButton, and the player can open the crate only when both are done. The selected crate
 * outlives the scene: Reopen loads the same scene again with it, while Return clears it.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens one crate after another. Their contents were decided when the scene began.</summary>
public sealed partial class CrateRewardSceneController : ShowcaseScene<CrateRewardSceneController>
{
    private const string skipKey = "Crate_Skip_Button";

    /// <summary>The stored choice to skip the animation.</summary>
    private const int Skips = int.MaxValue, DoesNotSkip = int.MinValue;

    private readonly List<RewardCrateItem> rewardCrateItems = [];
    private QVResourceGroup? returnedReward;
    /// <summary>
    /// isReopening keeps Return from clearing the crate that the next scene needs. isDecided is set
    /// by an answer without an error, even if there is no reward in it.
    /// </summary>
    private bool isReopening, isDecided;

    public Image background = null!, selectedItemCrateIcon = null!;
    public OpacityGroup canvas = null!, rewardCratePanel = null!, rewardCrateContentPanel = null!,
        explanationPanel = null!, buttonsPanel = null!, rewardItem = null!;
    public SceneObject rewardsContainer = null!, crateSlotMachineContainer = null!, lightShow = null!;
    public Template rewardCrateItemTemplate = null!, crateSlotMachineItemPref = null!;
    public Image rewardCrateIcon = null!;
    public PunchAnimator rewardCratePunch = null!;
    public Image[] glow = null!;
    public Label rewardCrateNameText = null!, rewardItemNameText = null!, explanationText = null!,
        selectedItemCrateRemaining = null!;
    public Button openCrateButton = null!, reOpenboxButton = null!;
    public RowBehavior crateSlotMachine = null!;
    public Toggle skipButton = null!;

    /// <summary>Set before the scene opens.</summary>
    [PerSession] public static partial QVItem? selectedItemCrate { get; set; }

    protected override bool CanBegin => selectedItemCrate?.ItemDesign != null;

    /// <summary>
    /// Only the sign counts: int.MaxValue skips, while int.MinValue and 0 don't.
    /// </summary>
    private static bool SkipsAnimation => Preferences.Current.GetInt(skipKey) > 0;

    /// <summary>Remembered for all crates to come.</summary>
    public void OnSkipButtonClicked()
    {
        Preferences.Current.SetInt(skipKey, skipButton.IsOn ? Skips : DoesNotSkip);
        Preferences.Current.Save();
    }

    /// <summary>Warns a player who hasn't made a wish although the next crate would fulfil one.</summary>
    public void OnReOpenClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItemCrate is not { ItemDesign: { } design } crate) return;
        // With a guarantee at 10 draws and a use count of 9, 10 - 9 = 1, so the next crate is the
        // guaranteed one and the player is asked. A count of 8 leaves 2 and reopens at once, as
        // does a crate with no Wishlist object at all.
        if (design.CanWishlist && crate.Wishlist is { WishlistString.Length: 0 } wish
            && design.GuaranteedMinDrawCount - wish.UseCount <= 1)
            AlertController.ShowOptionPanel("Wishlist Not Applied".Translate(),
                "You have not set a Wishlist for this draw! Are you sure you want to proceed? You will no receive a guaranteed draw of your choice.".Translate(),
                Reopen);
        else Reopen();
    }

    public void Return()
    {
        if (!isReopening) selectedItemCrate = null;
        SoundManager.Instance.PlaySound("Click.ogg");
        LoadNextScene(nameof(GameSceneName.MainScene), "Returning to ship...".Translate());
    }

    protected override void Begin()
    {
        if (selectedItemCrate is not { ItemDesign: { } design } crate) return;
        background.SetImageSprite(design.Metadata?.BackgroundSprite ?? SpriteDesign.ByKey("Crate-scene"),
            nativeSize: false);
        selectedItemCrateIcon.SetImageSprite(design.ImageSprite);
        rewardItem.Alpha = 0;
        buttonsPanel.Alpha = 0;
        canvas.Alpha = 0;
        openCrateButton.Interactable = false;
        buttonsPanel.Interactable = false;
        // Written again when the answer arrives, as the wish count may have changed by then.
        ShowExplanation();
        skipButton.SetSilently(SkipsAnimation);
        SoundManager.Instance.PlayMusic("GameShow");
        ItemManager.Instance.UseItem(crate.ItemId, quantity: 1, targetId: 0,
            (rewards, error) => RewardItemReceived(rewards, error));
        SettingsManager.Instance.PrepareScene(() =>
        {
            // The player may have left while the settings were being prepared; the download below
            // has the same check.
            if (this.IsAlive()) FetchPictures(design);
        });
    }

    private void Reopen()
    {
        isReopening = true;
        buttonsPanel.Interactable = false;
        LoadNextScene(nameof(GameSceneName.CrateRewardScene));
    }

    private void FetchPictures(ItemDesign design)
    {
        // A set, so that a file shared by several rewards is asked for once.
        var files = new HashSet<int>();
        foreach (var reward in design.Content) AssetDownloadHelper.ExtractFileIds(files, reward);
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.ScratchyScene);
        AlertController.StartAssetDownload(files, threadLimit: 10, endAction: _ =>
        {
            if (this.IsAlive()) ShowCrate(design);
        });
    }

    private void ShowCrate(ItemDesign design)
    {
        rewardCrateIcon.SetImageSprite(design.ImageSprite);
        rewardCrateNameText.Text = design.ItemDesignName;
        foreach (var reward in design.Content)
        {
            var cell = rewardCrateItemTemplate.Make<RewardCrateItem>(rewardsContainer);
            cell.SetReward(reward);
            rewardCrateItems.Add(cell);
        }
        // The first reward is added again at the end: contents A, B, C fill the reel with A, B, C,
        // A. The order must stay that of Content, because PutInside forces the reel's stop by an
        // index into Content.
        foreach (var reward in design.Content.Concat(design.Content.Take(1)))
            RewardPicture.Make(reward, crateSlotMachineItemPref.Make(crateSlotMachineContainer));
        // Begin made the canvas invisible, so nothing shows before the pictures are there and the
        // cells are filled.
        canvas.FadeTo(1, 0.5);
        UpdateOpenButton();
    }

    /// <summary>Lets the player open the crate once the reel is filled and it is known where it stops.</summary>
    private void UpdateOpenButton() => openCrateButton.Interactable = isDecided && rewardCrateItems.Count > 0;

    private void ShowExplanation()
    {
        if (selectedItemCrate is not { ItemDesign: { } design } crate) return;
        explanationText.Text = "Open to receive one of the items displayed above.".Translate();
        if (!design.CanWishlist) return;
        // The server has already counted this crate, but the player is still opening it. The crate that brings the wish
        // sets the count back to 0.
        var used = crate.Wishlist?.UseCount ?? 0;
        // With a guarantee at 10, a count of 3 gives 10 - 3 + 1 = 8 crates, this one included. A
        // count of 0 means that this crate brings the wish, so it is taken as 10 and gives 1.
        if (used == 0) used = design.GuaranteedMinDrawCount;
        explanationText.Text += "\n" + "Open {0} more to guarantee receiving Wishlisted reward.".Filled(
            $"<color=yellow>{design.GuaranteedMinDrawCount - used + 1}</color>");
    }

    /// <summary>The records have already been credited; this only shows it.</summary>
    private void RewardItemReceived(List<QVResourceGroup>? rewards, QVServerMessage? error)
    {
        // isDecided stays false here, so the crate can't be opened after a failure.
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        if (!this.IsAlive()) return;
        ShowExplanation();
        // Only the first reward is shown. Without one, the reel gets no forced stop and the crate
        // can still be opened.
        returnedReward = rewards?.FirstOrDefault();
        if (returnedReward is { } prize) PutInside(prize);
        isDecided = true;
        UpdateOpenButton();
    }

    private void PutInside(QVResourceGroup prize)
    {
        RewardPicture.Make(prize, rewardItem.Object).SetFirst();
        rewardItemNameText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{prize.GetRewardName()} x{prize.quantity}");
        rewardItemNameText.Color = prize.GetRarityColor();
        // Takes over the rarity's colour but keeps each light's own transparency.
        foreach (var light in glow) light.Color = prize.GetRarityColor() with { A = light.Color.A };
        // Compares type and id but not quantity, and the first match wins. The result is -1 if the
        // prize isn't among the contents and null if there is no design; the pattern below lets
        // neither through to the reel.
        var place = selectedItemCrate?.ItemDesign?.Content.FindIndex(entry => entry.resourceId == prize.resourceId
            && entry.resourceType == prize.resourceType);
        if (place is >= 0 and var slot) crateSlotMachine.forceItemIndex = slot;
        // Only these three currencies are logged, and only in amounts above 0; for other prizes
        // gain is null.
        var gain = prize.resourceType switch
        {
            CurrencyType.Gas => "gas_gained",
            CurrencyType.Mineral => "minerals_gained",
            CurrencyType.Vorazir => "vorazir_gained",
            _ => null,
        };
        if (gain != null && prize.quantity > 0)
            AnalyticsHelper.LogEvent(gain, ("event_type", "Loot Boxes"), ("amount", prize.quantity));
    }
}
