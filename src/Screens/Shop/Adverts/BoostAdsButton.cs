using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads to adverts that make mines faster, and tells how long they will be.</summary>
public sealed class BoostAdsButton : Component
{
    private const int FirstShipLevel = 3;

    public Image icon = null!;
    public Label text = null!;

    private static bool IsThere => AdManager.AdReady && Configuration.ShouldShowAds && FeatureManager.showBoostButton && !FeatureManager.peventDisableBoostAds
        && CurrentPlayer.Instance.ShipLevel >= FirstShipLevel && MainSceneUIManager.Instance.OrNone()?.inventory.IsOpen != true;

    protected override void OnStart() => Run(Refresh());

    private IEnumerator<Wait> Refresh()
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        while (true)
        {
            (group.Alpha, group.CatchesPointer) = IsThere ? (1, true) : (0, false);
            var left = (UserManager.Instance.user.BoostEndDate - SharedManager.CurrentTime()).TotalSeconds;
            text.Text = left > 0 ? SharedManager.ConvertTimeToString((int)left, TimeFormat.Single) : "Boost".Translate();
            icon.Color = left > 0 ? Color.Of(70, 208, 122) : Color.White;
            yield return Wait.Seconds(0.5);
        }
    }

    private void BoostAdsButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel("BoostAdPanel");
    }
}
