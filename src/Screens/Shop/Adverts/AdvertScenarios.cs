/*
 * Sets up scenes around adverts and boosts, each on top of HomeOfACaptain, to be captured as
 * pictures. A scene writes the state it needs straight into the user, the feature switches or the
 * preferences, and then opens a panel or sends a gift on its way. The state comes first, because
 * what is opened may read it at once. Dates are set relative to the current time, so the time left
 * is the same whenever a scene runs.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class BoostOffered : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.BoostEndDate = SharedManager.CurrentTime().AddMinutes(50);
        // Opened only after the boost has its end date, so that the time left is there from the
        // start.
        MenuPanelController.OpenMenuPanel("BoostAdPanel", Home.GetMenuPanel());
    }
}

public sealed class BoostRunning : HomeOfACaptain
{
    // The picture is taken while the light is on its way.
    public override int Frames => 122;

    protected override void Play()
    {
        // The adverts are switched on here because this scene opens no panel: it shows the home
        // screen itself while a boost runs.
        FeatureManager.enableRewardedVideoAds = true;
        UserManager.Instance.user.BoostEndDate = SharedManager.CurrentTime().AddMinutes(50);
    }
}

public sealed class GaugeOpened : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.BoostAmount = 7000;
        UserManager.Instance.user.LastBoostDate = SharedManager.CurrentTime().AddMinutes(-1);
        MenuPanelController.OpenMenuPanel("BoostGaugeMenuPanel", Home.GetMenuPanel());
    }
}

/// <summary>A full gauge sparkles most; the time on it can still be read.</summary>
public sealed class GaugeFull : HomeOfACaptain
{
    protected override void Prepare()
    {
        // The base goes first, and the cap comes last, when the completed research is already
        // registered and can be looked up.
        base.Prepare();
        const int first = BoostGaugeUI.BoostGaugeLevelOneResearchId;
        var research = new QVResearch { ResearchDesignId = first, ResearchState = ResearchState.Completed };
        // Registers the research both for lookup by id, where other ids give null, and for
        // listing.
        Designs.Current.Add<QVResearch>(id => id == first ? research : null, () => [research]);
        UserManager.Instance.user.BoostAmount = BoostGaugeUI.GetBoostGaugeCap();
    }
}

public sealed class GaugeAsked : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.BoostAmount = 7000;
        UserManager.Instance.user.LastBoostDate = SharedManager.CurrentTime().AddMinutes(-1);
        // Both callbacks do nothing, as only the look of the question matters here.
        BoostGaugeUI.AskWhich("Finish".Translate(), new(CurrencyType.Vorazir, 1250), static () => { },
            static () => { });
    }
}

public sealed class AdvertShown : HomeOfACaptain
{
    /// <summary>
    /// If the panel can't be opened, nothing is played. The result of the showing is ignored.
    /// </summary>
    protected override void Play() => MenuPanelController.OpenMenuPanel("AdvertPanel", Home.GetMenuPanel()).OrNull()
        ?.Get<AdvertPanel>()!.Play(static _ => { });
}

/// <summary>The ship of the adverts on its way to the middle.</summary>
public sealed class BlimpTapped : HomeOfACaptain
{
    protected override void Play()
    {
        FeatureManager.enableRewardedVideoAds = true;
        // With 1 stored here, BlimpClicked starts the show at once and doesn't ask for consent
        // first.
        Preferences.Current.SetInt("ConsentAcquired", 1);
        var gifts = World.Current.FindAll<FloatingGifts>()[0];
        var sent = gifts.tug.Make<FloatingGift>(gifts.Object);
        sent.Float(gifts.BelowShip(sent), static tug => tug.Get<AdBlimp>()!.BlimpClicked());
        // Placed after Float, so that this is where the ship stands when the setup ends, straight
        // below the middle.
        sent.Object.AnchoredPosition = new(0, gifts.BelowShip(sent));
        // Raises the button's own click after 0.8 seconds, so the tap takes the same way as a
        // player's.
        Motion.After(sent, 0.8, sent.button.Clicked.Raise);
    }
}

/// <summary>Both gifts that float past the ship.</summary>
public sealed class GiftsFloating : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.BoostAmount = 7000;
        UserManager.Instance.user.LastBoostDate = SharedManager.CurrentTime().AddMinutes(-1);
        FeatureManager.enableRewardedVideoAds = true;
        var gifts = World.Current.FindAll<FloatingGifts>()[0];
        foreach (var (gift, place) in new[] { (gifts.coin, 120f), (gifts.tug, 0f) })
        {
            var sent = gift.Make<FloatingGift>(gifts.Object);
            // The coin has a fixed height of 60, while the height of the tug is worked out from
            // the object just made.
            var height = gift == gifts.coin ? 60 : gifts.BelowShip(sent);
            sent.speed = 1;
            sent.Float(height, static _ => { });
            sent.Object.AnchoredPosition = new(place, height);
        }
    }
}
