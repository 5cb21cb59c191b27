using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player is told after logging in, and where a link from outside leads.</summary>
public sealed partial class LoginNotices : HomePart
{
    public void CheckDeepLink()
    {
        switch (DeepLinkManager.Instance.deeplinkURL.Split('?')[0])
        {
            case "qvs://iap" or "iap": Hud.OpenBankMenu(); break;
            case "qvs://news" or "news": Hud.OpenMenuPanel("AnnouncementsMenuPanel"); break;
            case "qvs://seasonpass" or "seasonpass": Hud.OpenHeadquarters(); break;
            case "qvs://subscription" or "subscription" when HudMenus.Exists("SubscriptionInfoPanel"): Hud.OpenMenuPanel("SubscriptionInfoPanel"); break;
        }
    }

    public void ShowAnnouncementsMenuPanel() => Later.Answer();
    public void ShowSeasonInfoPanel() => Later.Answer();
}
