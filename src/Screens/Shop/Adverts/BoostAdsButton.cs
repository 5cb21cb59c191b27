/*
 * Shows or hides the button that opens the boost advert panel, and keeps its look in step with the
 * player's boost. OnStart begins one endless loop, which twice a second checks whether the button
 * may appear and works out the time left from the user's BoostEndDate. The loop writes the text
 * each time, while Show repaints the frame, colour and animator only when the boost starts or
 * ends.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads to adverts that make mines faster, and shows how much longer the boost lasts.</summary>
public sealed class BoostAdsButton : Component
{
    private const int FirstShipLevel = 3;

    private static readonly Color Straw = Color.Of(255, 232, 150);

    public Image icon = null!;
    public SceneObject boosting = null!;
    public Label text = null!;

    /// <summary>
    /// Null until the first Show, so that call passes the comparison whichever state it gets.
    /// </summary>
    private bool? wasBoosting;

    /// <summary>
    /// Without a UI manager the last condition compares null with true and holds, so only an open
    /// inventory fails it.
    /// </summary>
    private static bool IsThere => AdManager.AdReady && Configuration.ShouldShowAds && FeatureManager.showBoostButton
        && !FeatureManager.peventDisableBoostAds
        && CurrentPlayer.Instance.ShipLevel >= FirstShipLevel
        && MainSceneUIManager.Instance.OrNull()?.inventory.IsOpen != true;

    protected override void OnStart() => Run(Refresh());

    private IEnumerator<Wait> Refresh()
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        while (true)
        {
            var isThere = IsThere;
            group.Alpha = isThere ? 1 : 0;
            group.CatchesPointer = isThere;
            var left = (UserManager.Instance.user.BoostEndDate - SharedManager.CurrentTime()).TotalSeconds;
            text.Text =
                left > 0 ? SharedManager.ConvertTimeToString((int)left, TimeFormat.Single) : "Boost".Translate();
            Show(isBoosting: left > 0);
            yield return Wait.Seconds(0.5);
        }
    }

    /// <summary>A running boost has a frame of its own, with a light along its upper edge.</summary>
    private void Show(bool isBoosting)
    {
        if (wasBoosting == isBoosting) return;
        var (image, animator) = (Get<Image>()!, Get<Animator>()!);
        // If the first call finds no boost, the image keeps the sprite it has; the glass is set
        // only after a boost has ended.
        if (isBoosting) image.SetImageSprite(SpriteDesign.ByKey("BoostingButton"), nativeSize: false, ImageKind.Sliced);
        else if (wasBoosting != null) image.Sprite = Sprites.Current.Find("hud.glass");
        icon.Object.Active = !isBoosting;
        boosting.Active = isBoosting;
        text.Color = isBoosting ? Straw : Color.White;
        animator.SetFlag("idle", !isBoosting);
        animator.SetFlag("boosting", isBoosting);
        wasBoosting = isBoosting;
    }

    private void BoostAdsButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel("BoostAdPanel");
    }
}
