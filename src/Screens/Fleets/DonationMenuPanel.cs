using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gives items or money to the fleet.</summary>
public sealed partial class DonationMenuPanel : MenuPanel
{
    public Image badge = null!;
    public SceneObject giver = null!;
    public List<SceneObject> takers = [];
    public Image itemIcon = null!;
    public Label descriptionText = null!;
    public Slider donationSlider = null!;
    public Label donationAmountText = null!;
    public Button confirmButton = null!;
    public SceneObject worth = null!;
    public Label worthText = null!;

    /// <summary>Vorazir is given, not an item. Set by the two ways to open the panel.</summary>
    [PerSession] public static partial bool isVorazirDonation { get; set; }
    [PerSession] public static partial EquipmentInventoryItem? selectedEquipmentItem { get; set; }

    /// <summary>Runs once money has been given.</summary>
    [PerSession] public static partial Action? donateAction { get; set; }

    private const float Hover = 2, Hop = 6, Torso = 10;
    private const double FlyTime = 0.4, HopTime = 0.2;

    private int donationAmount;
    private bool isGiven;

    /// <summary>The item to be given; null for Vorazir. The inventory's cell may show another item by then.</summary>
    private QVMainItem? Item { get; set; }

    private int Available => Item?.QuantityAvailable ?? UserManager.Vorazir;

    public static void OpenForItem(EquipmentInventoryItem? cell) => Open(cell, donated: null);
    public static void OpenForVorazir(Action donated) => Open(cell: null, donated);

    private static void Open(EquipmentInventoryItem? cell, Action? donated)
    {
        isVorazirDonation = donated != null;
        selectedEquipmentItem = cell;
        donateAction = donated;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(DonationMenuPanel));
    }

    public override void ShowMenu()
    {
        Item = isVorazirDonation ? null : selectedEquipmentItem.OrNull()?.item as QVMainItem;
        if (!isVorazirDonation && Item == null)
        {
            Object.Destroy();
            return;
        }
        base.ShowMenu();
        if (Item?.ItemDesign is { } design) itemIcon.SetImageSprite(design.ImageSprite);
        badge.SetImageSprite(AllianceManager.Instance.PlayerQvAlliance is { } fleet
            ? Designs.Find<SpriteDesign>(fleet.AllianceSpriteId)
            : null);
        FleetFigures.Stand([giver], [UserManager.Instance.user]);
        FleetFigures.Stand(takers, Designs.All<CharacterDesign>().Where(static design => design.IsCaptain)
            .DistinctBy(static design => design.CollectionDesignId));
        descriptionText.Text =
            "Donate {0} to your Fleet.".Filled((isVorazirDonation ? "Vorazir" : "Items").Translate());
        donationSlider.Max = Math.Max(1, Available);
        donationSlider.Interactable = Available > 0;
        donationSlider.Value = 0;
        UpdateAmount();
    }

    public void UpdateAmount()
    {
        donationAmount = Math.Min(Available, (int)donationSlider.Value);
        donationAmountText.Text = "Quantity".Translate()
            .WithValue(string.Create(CultureInfo.InvariantCulture, $"{donationAmount}/{Available}"));
        confirmButton.Interactable = donationAmount > 0 && !isGiven;
        worthText.Text = Item?.ItemDesign?.SuppliesText(donationAmount) ?? "";
        worth.Active = worthText.Text.Length > 0;
    }

    public void AddAmount(int mod) => donationSlider.Value += mod;

    public void ConfirmDonation()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (Item is { } item)
            AllianceManager.Instance.DonateItemsToAlliance(item.ItemId, donationAmount, ItemDonationComplete);
        else AllianceManager.Instance.DonateVorazirToAlliance(donationAmount, VorazirDonationComplete);
    }

    public void ItemDonationComplete(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (ShowIfRefused(error)) return;
        MainSceneUIManager.Instance.OrNull()?.RefreshEquipmentInInventory(Item!);
        Run(HandOver());
    }

    public void VorazirDonationComplete(QVServerMessage? error)
    {
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        AlertController.HideWaitPanel();
        if (ShowIfRefused(error)) return;
        donateAction?.Invoke();
        Run(HandOver());
    }

    /// <summary>The offered goods hover.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isGiven)
            itemIcon.Object.DrawOffset.Place = new(0, MathF.Round(MathF.Sin((float)Clock.Current.Now * 2) * Hover));
    }

    /// <summary>Lets the gift fly to the other members, who hop for joy.</summary>
    private IEnumerator<Wait> HandOver()
    {
        isGiven = true;
        confirmButton.Interactable = false;
        donationSlider.Interactable = false;
        itemIcon.Object.MoveTo(takers[takers.Count / 2].ToWorldPoint(new Vector3(0, Torso, 0)), FlyTime)
            .With(Ease.QuadIn);
        yield return Wait.Seconds(FlyTime);
        itemIcon.Object.Active = false;
        foreach (var taker in takers)
        {
            Motion.Count(taker, start: 0, end: MathF.PI, HopTime,
                way => taker.DrawOffset.Place = new(0, MathF.Sin(way) * Hop));
            yield return Wait.Seconds(HopTime / 2);
        }
        yield return Wait.Seconds(HopTime);
        HandleClose();
    }

    protected override void OnDestroyed() => donateAction = null;

    /// <summary>Reports an error, if there is one.</summary>
    /// <returns>Whether there is one.</returns>
    private static bool ShowIfRefused(QVServerMessage? error)
    {
        if (error != null) AlertController.ShowRefusal(error);
        return error != null;
    }
}
