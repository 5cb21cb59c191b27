/*
 * Presents one crew member for hire, with a figure, price, ability and stats, and carries out the
 * hiring. DetermineStartStats reads the day's offer and has to run before the rest has a design to
 * work with. ShowOffer switches between offer and "gone", and the purchase button's visibility
 * serves as the state that the other methods read. Hiring goes from PurchaseSale through the
 * payment to Collect, which sets the daily mark and refreshes the main scene.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A crew member aboard the dropship who is looking for work. There are two, and each can be hired once a day.
/// </summary>
public sealed class CharacterSaleController : Component
{
    /// <summary>
    /// The design id of today's offer, set by DetermineStartStats. The design, price and profile
    /// are all looked up from it.
    /// </summary>
    private int argumentId;

    /// <summary>A rare one for premium currency; otherwise a common one for minerals.</summary>
    [TemplateName("vorazirSale")] public bool VorazirSale;

    public SceneObject characterView = null!;
    public CostButton purchaseButton = null!;
    public Label nameText = null!;
    public RarityStars stars = null!;
    public InfoCard ability = null!;
    public SceneObject specialEffect = null!;
    public SceneObject gone = null!;
    public CharacterStatsPanel statsPanel = null!;

    /// <summary>The area behind the figure. Pressing it shows what the crew member can do.</summary>
    public PointerEvents stage = null!;

    private static readonly Color Pressed = new(0.5f, 0.5f, 0.5f);

    public CharacterDesign? SaleCharacterDesign => CharacterManager.GetCharacterDesignByID(argumentId);
    /// <summary>
    /// There is no separate flag: whoever hides or shows the button also changes whether stats,
    /// profile and special effect are available.
    /// </summary>
    public bool IsPurchasable => purchaseButton.Object.Active;

    /// <summary>
    /// The mark under which the hire is recorded for the day. Both kinds have their own, so hiring
    /// one leaves the other on offer.
    /// </summary>
    private DailyRewardStatus Mask => VorazirSale ? DailyRewardStatus.HeroCrew : DailyRewardStatus.CommonCrew;

    /// <summary>
    /// Worked out anew on each read from the design and the player's ship, so two reads may differ
    /// if the ship has changed between them.
    /// </summary>
    private QVResourceGroup Price => VorazirSale
        ? GetCrewSalePrice(vorazirSale: true, SaleCharacterDesign).ToVorazirObject()
        : GetCrewSalePrice(vorazirSale: false, SaleCharacterDesign).ToMineralObject();

    public static int GetCrewSalePrice(bool vorazirSale, CharacterDesign? saleDesign) =>
        vorazirSale
            ? CrewPrices.SaleForVorazir(saleDesign, ShipManager.Instance.PlayerShip)
            : CrewPrices.SaleForMinerals(saleDesign, ShipManager.Instance.PlayerShip);

    /// <summary>Shows today's offer, or that it is gone.</summary>
    public void DetermineStartStats()
    {
        var today = SettingsManager.Instance.liveOps;
        argumentId = VorazirSale ? today.HeroCrewId : today.CommonCrewId;
        // The figure of an earlier call has to go first, or a refresh would put a second one in
        // the same view.
        characterView.DestroyChildren();
        var isThere = SaleCharacterDesign != null && !UserManager.Instance.user.UserHasDailyRewardStatus(Mask);
        ShowOffer(isThere);
        // Everything below needs a design, and ShowOffer has already hidden the parts that would
        // stay unfilled.
        if (!isThere) return;
        CharacterManager.Instance.CreateMenuUICharacter(SaleCharacterDesign!, characterView);
        nameText.Text = SaleCharacterDesign!.CharacterDesignName;
        stars.Show(SaleCharacterDesign.Rarity);
        ability.ShowAbility(QVCharacter.Recruit(SaleCharacterDesign), isPopup: true);
        ShowPrice();
    }

    public void ShowPrice() => purchaseButton.ShowCost(Price, PaymentHelper.CurrencyLackAmount(Price) == 0);
    public void ShowBoughtState() => ShowOffer(isThere: false);
    /// <summary>
    /// Only rarities above Unique get the effect; Unique itself doesn't. Without a design the
    /// comparison with null is false, so the effect is off.
    /// </summary>
    public void UpdateSpecialEffect() =>
        specialEffect.Active = IsPurchasable && SaleCharacterDesign?.Rarity > Rarity.Unique;

    protected override void OnCreated()
    {
        stage.On(PointerKind.Down).Add(this, _ => ShowStats());
        // Letting go only takes the dark tint away. The stats stay until HideStats puts the words
        // back.
        stage.On(PointerKind.Up).Add(this, _ => Tint(Color.White));
        // Catches the click, or the card below would open the profile.
        stage.On(PointerKind.Click).Add(this, static _ => { });
    }

    private void ShowStats()
    {
        // Once the crew member is hired, or if there is no offer, a press does nothing, so the
        // stats can't appear over the "gone" state.
        if (!IsPurchasable || SaleCharacterDesign is not { } design) return;
        Tint(Pressed);
        statsPanel.ShowDesign(design);
        SwitchStats(on: true);
    }

    private void HideStats()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SwitchStats(on: false);
    }

    /// <summary>The numbers take the place of the words.</summary>
    private void SwitchStats(bool on)
    {
        statsPanel.Object.Active = on;
        ability.Object.Active = !on;
        stars.Object.Active = !on;
        nameText.Object.Active = !on;
    }

    private void Tint(Color color)
    {
        foreach (var figure in characterView.GetAll<CharacterUIEntity>())
            figure.SetPartsColor(color, includeSubPart: false, includeAccessory: false);
    }

    private void ShowOffer(bool isThere)
    {
        // The stats are closed in both cases, so a refresh while they are open returns to the
        // words, or to nothing if the offer is gone.
        statsPanel.Object.Active = false;
        ability.Object.Active = isThere;
        stars.Object.Active = isThere;
        nameText.Object.Active = isThere;
        purchaseButton.Object.Active = isThere;
        characterView.Active = isThere;
        gone.Active = !isThere;
        // Must come after the button has been switched, because the effect depends on
        // IsPurchasable.
        UpdateSpecialEffect();
    }

    private void ShowProfile()
    {
        if (IsPurchasable) SharedManager.ShowInformationOfObjectTypeCurrency(CurrencyType.Character, argumentId);
    }

    private void ExplainAbility()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (SaleCharacterDesign is { } design) CrewSheet.ExplainAbility(QVCharacter.Recruit(design));
    }

    private void PurchaseSale()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (SaleCharacterDesign is not { } design) return;
        // Room for the crew is checked before the question and the payment, so a full ship stops
        // the hire before anything is spent.
        if (Recruiting.StopWhenFull()) return;
        // Read once and kept, so the amount in the question is the same one that is handed to the
        // payment.
        var price = Price;
        AlertController.ShowOptionPanel("Crew Hire".Translate(),
            "Are you sure you want to purchase {0} for {1} {2}?".Filled(
                $"<color=lime>{design.CharacterDesignName}</color>", price.Written, price.GetRewardName()),
            yes =>
            {
                if (!yes) return;
                PaymentHelper.Instance.AutoPayment(price, new(Object, paid =>
                {
                    // Collect runs only if the payment reports no error; a null result counts as
                    // no error too.
                    if (paid?.error is { } error) AlertController.ShowRefusal(error, title: "Error".Translate());
                    else Collect(design);
                }), shouldMakePayment: false, ignoreServerCall: false);
            });
    }

    private void Collect(CharacterDesign design)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        UserManager.Instance.CollectDailyReward(Mask, design.CharacterDesignId, response =>
        {
            AlertController.HideWaitPanel();
            if (response.hasError)
            {
                AlertController.ShowReloadAlert(response.Message);
                return;
            }
            // The panel may have been closed while the request ran. Only this step touches the
            // card; the crew and resources still have to be updated without it.
            if (this.IsAlive()) ShowBoughtState();
            MainSceneUIManager.Instance.OrNull()?.UpdateAllResourcePanels();
            // Only a crew member who already has a room is sent to arrive there. This comes before
            // the inventories are refreshed.
            if (response.Character is { RoomId: not 0 } hired) CrewHandling.Arrive(hired);
            MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshCrews: true);
            AlertController.ShowAlert("Purchase Successful".Translate(),
                "You have successfully recruited {0} to join your crew!".Filled(
                    $"<color=lime>{design.CharacterDesignName}</color>"));
        });
    }
}
