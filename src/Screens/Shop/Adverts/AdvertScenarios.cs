using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class BoostOffered : HomeOfACaptain
{
    protected override void Play()
    {
        UserManager.Instance.user.BoostEndDate = SharedManager.CurrentTime().AddMinutes(50);
        MenuPanelController.OpenMenuPanel("BoostAdPanel", Home.GetMenuPanel());
    }
}

public sealed class GaugeOpened : HomeOfACaptain
{
    protected override void Play()
    {
        (UserManager.Instance.user.BoostAmount, UserManager.Instance.user.LastBoostDate) = (7000, SharedManager.CurrentTime().AddMinutes(-1));
        MenuPanelController.OpenMenuPanel("BoostGaugeMenuPanel", Home.GetMenuPanel());
    }
}

public sealed class AdvertShown : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.OpenMenuPanel("AdvertPanel", Home.GetMenuPanel()).OrNone()?.Get<AdvertPanel>()!.Play(static _ => { });
}

/// <summary>Both gifts that float past the ship.</summary>
public sealed class GiftsFloating : HomeOfACaptain
{
    protected override void Play()
    {
        (UserManager.Instance.user.BoostAmount, UserManager.Instance.user.LastBoostDate) = (7000, SharedManager.CurrentTime().AddMinutes(-1));
        FeatureManager.enableRewardedVideoAds = true;
        var gifts = World.Current.FindAll<FloatingGifts>()[0];
        foreach (var (gift, height, place) in new[] { (gifts.coin, 60, 120f), (gifts.tug, -121, 0f) })
        {
            var sent = gift.Make<FloatingGift>(gifts.Object);
            sent.speed = 1;
            sent.Float(height, static _ => { });
            sent.Object.AnchoredPosition = new(place, height);
        }
    }
}
