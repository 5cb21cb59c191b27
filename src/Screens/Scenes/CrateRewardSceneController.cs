using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens one crate after the other: what it can hold, the draw, and the prize.</summary>
public sealed partial class CrateRewardSceneController : ShowScene<CrateRewardSceneController>
{
    private const string skipKey = "Crate_Skip_Button";
    private const int Transfers = 10;

    private QVResourceGroup? returnedReward;

    /// <summary>Whoever opens the scene sets it.</summary>
    [PerSession] public static partial QVItem? selectedItemCrate { get; set; }

    public Image background = null!;
    public OpacityGroup canvas = null!;

    /// <summary>What the crate can hold, with its explanation.</summary>
    public OpacityGroup rewardCratePanel = null!;
    public SceneObject rewardsContainer = null!;
    public Template rewardCrateItemTemplate = null!;
    public Label rewardCrateNameText = null!;
    public Label explanationText = null!;
    public Button openCrateButton = null!;
    public Toggle skipButton = null!;

    /// <summary>Kept between visits.</summary>
    private static bool IsSkipping => Preferences.Current.GetInt(skipKey) > 0;

    private static List<QVResourceGroup> Content => selectedItemCrate?.ItemDesign?.Content ?? [];

    protected override bool HasSomething => selectedItemCrate != null;

    protected override void Begin()
    {
        var design = selectedItemCrate!.ItemDesign;
        if (design?.Metadata?.BackgroundSprite is { } own) background.SetImageSprite(own);
        canvas.Alpha = 0;
        openCrateButton.Interactable = false;
        skipButton.SetSilently(IsSkipping);
        UpdateUI();
        ItemManager.Instance.UseItem(selectedItemCrate.ItemId, 1, 0, RewardItemReceived);
        SoundManager.Instance.PlayMusic("GameShow");
        SettingsManager.Instance.PrepareScene(FetchPictures);
    }

    /// <summary>How many more until the wish comes true.</summary>
    public override void UpdateUI()
    {
        explanationText.Text = "Open to receive one of the items displayed above.".Translate();
        if (selectedItemCrate is not { ItemDesign: { CanWishlist: true } design } crate) return;
        var used = crate.Wishlist?.UseCount is > 0 and var count ? count : design.GuaranteedMinDrawCount;
        explanationText.Text += "\n" + string.Format(CultureInfo.InvariantCulture, "Open {0} more to guarantee receiving Wishlisted reward.".Translate(),
            string.Create(CultureInfo.InvariantCulture, $"<color=yellow>{design.GuaranteedMinDrawCount - used + 1}</color>"));
    }

    private void FetchPictures()
    {
        if (IsDestroyed) return;
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, Content);
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.ScratchyScene);
        AlertController.StartAssetDownload(files, Transfers, null, _ => ShowCrate(), true);
    }

    private void ShowCrate()
    {
        if (IsDestroyed || selectedItemCrate?.ItemDesign is not { } design) return;
        rewardCrateIcon.SetImageSprite(design.ImageSprite);
        rewardCrateNameText.Text = design.ItemDesignName;
        foreach (var reward in Content)
        {
            rewardCrateItemTemplate.Make<RewardCrateItem>(rewardsContainer).SetReward(reward);
            crateSlotMachineItemPref.Make<RewardCrateItem>(crateSlotMachine.row).SetReward(reward);
        }
        if (Content is [var first, ..]) crateSlotMachineItemPref.Make<RewardCrateItem>(crateSlotMachine.row).SetReward(first);
        canvas.FadeTo(1, 0.5);
    }

    private void RewardItemReceived(List<QVResourceGroup>? rewards, QVServerMessage? error)
    {
        if (error != null)
        {
            AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: static () => AlertController.ForceDisconnect());
            return;
        }
        selectedItemCrate!.Quantity--;
        returnedReward = rewards?.FirstOrDefault();
        UpdateUI();
        openCrateButton.Interactable = true;
        if (returnedReward is { quantity: > 0 } gained && gained.resourceType is CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Vorazir)
            AnalyticsHelper.LogEvent(returnedReward.resourceType switch { CurrencyType.Gas => "gas_gained", CurrencyType.Mineral => "minerals_gained", _ => "vorazir_gained" }, ("event_type", "Loot Boxes"), ("amount", returnedReward.quantity));
    }

    private void OnSkipButtonClicked()
    {
        Preferences.Current.SetInt(skipKey, skipButton.IsOn ? int.MaxValue : int.MinValue);
        PlayerPrefsHelper.Save();
    }
}
