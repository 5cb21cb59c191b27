using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The ship that pays for an advert. When it is tapped, the scene goes dark, and the ship comes to the middle and grows
/// until the advert takes its place.
/// </summary>
public sealed class AdBlimp : Component
{
    private const double DarkenTime = 0.5, ArriveTime = 0.7, GrowTime = 1, LeaveDelay = 1;
    private const float Dark = 0.5f, Far = 0.3f, WarpSpeed = 1000;
    private static readonly Vector3 Large = new(10, 10, 1);

    public FakeAdsSlideshow fakeAdScreen = null!;
    public Template greyScreen = null!;
    public Label offer = null!;

    /// <summary>The blimp stays from the tap on until its show has ended.</summary>
    private bool lockClick;

    /// <summary>The blimp is on its quick way to the ship's side. From there it drifts on slowly.</summary>
    private bool warping = true;

    private FloatingGift Flight => Get<FloatingGift>()!;

    public void BlimpClicked()
    {
        var isMember = UserManager.Instance.user.IsVIP;
        if (!isMember && !AdManager.AdReady) return;
        lockClick = true;
        warping = false;
        Flight.Stop();
        SoundManager.Instance.PlaySound("Click.ogg");
        if (isMember || Preferences.Current.GetInt("ConsentAcquired") == 1) TriggerBlimp();
        else AdManager.CheckConsent(_ =>
        {
            if (this.IsAlive()) TriggerBlimp();
        });
    }

    /// <summary>Sends the blimp away: it has nothing to give until its next flight.</summary>
    public void DismissShip()
    {
        if (lockClick) return;
        SoundManager.Instance.PlaySound("warp_transition.ogg");
        Flight.Leave();
    }

    /// <summary>Announces the blimp, which offers an advert.</summary>
    protected override void OnStart()
    {
        offer.Text = AdManager.Offer("Free").Translate();
        SoundManager.Instance.PlaySound("engine.ogg", volMod: Far);
        SoundManager.Instance.PlaySound("warp_transition.ogg", volMod: Far);
    }

    protected override void OnFrame()
    {
        if (!warping) return;
        var way = Object.AnchoredPosition.X - MainSceneController.Instance!.view.RightmostRoom - Object.Width;
        warping = way > 0;
        var step = Math.Min(way, WarpSpeed * (float)Clock.Current.Delta);
        if (warping) Object.AnchoredPosition -= new Vector2(step, 0);
    }

    protected override void OnEnabled() => AdManager.RewardVideoComplete.Add(this, _ => DismissShip());

    protected override void OnDisabled() => AdManager.RewardVideoComplete.RemoveFor(this);

    protected override void OnDestroyed()
    {
        if (lockClick) MenuPanelController.AllowMenuPanelOpening = true;
    }

    private void TriggerBlimp()
    {
        fakeAdScreen.ShowDefaultAd();
        Run(Show());
    }

    private IEnumerator<Wait> Show()
    {
        var origin = Object.Parent!;
        var shade = greyScreen.Make(MainSceneUIManager.Instance!.foreLayer).Get<Image>()!;
        MenuPanelController.AllowMenuPanelOpening = false;
        shade.FadeTo(Dark, DarkenTime);
        Object.SetParent(shade.Object);
        Object.MoveAnchoredTo(default, ArriveTime);
        yield return Wait.Seconds(ArriveTime);
        Object.ScaleTo(Large, GrowTime).With(Ease.QuadIn);
        Get<OpacityGroup>()!.FadeTo(0, GrowTime).With(Ease.QuadIn);
        yield return Wait.Seconds(GrowTime);

        MenuPanelController.AllowMenuPanelOpening = true;
        AdManager.ShowVideoAd(RewardVideoIntention.Vorazir, argument: 0);
        yield return Wait.Seconds(LeaveDelay);
        shade.FadeTo(0, DarkenTime);
        // An advert covers only the middle of the window: shrinking letters would be on top of everything else.
        Object.LocalScale = Vector3.One;
        Get<OpacityGroup>()!.FadeTo(1, ArriveTime);
        yield return Wait.Seconds(ArriveTime);
        Object.SetParent(origin);
        shade.Object.Destroy();
        lockClick = false;
        DismissShip();
    }
}
