using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The next ship, the time until it is ready, and the price of having it now.</summary>
public sealed class ShipUpgradeTimer : Component
{
    /// <summary>The parent of everything that is shown.</summary>
    public SceneObject plate = null!;
    public Image picture = null!;
    public Label nameText = null!;
    public Label timeText = null!;
    public Image priceIcon = null!;
    public Label priceText = null!;
    public SceneObject priceButton = null!;

    /// <summary>The button for the last minutes, which cost nothing.</summary>
    public SceneObject freeButton = null!;
    public Bar progress = null!;

    [NotCopied] public ShipMainEntity ship { get; set; } = null!;

    public void Rush() => ship.rushUpgradeAction?.Invoke();

    protected override void OnEnabled()
    {
        if (ship.IsAlive()) Run(CountDown());
    }

    protected override void OnStart()
    {
        priceIcon.SetImageSprite(1.ToVorazirObject().GetSpriteForReward(), nativeSize: false);
        Run(CountDown());
    }

    /// <summary>
    /// Shows the timer only while the ship is closed. From close up, it would be as large as the rooms, and half below
    /// the window. The time runs on in any case.
    /// </summary>
    protected override void OnFrame() => plate.Active = ship.IsClosed;

    private IEnumerator<Wait> CountDown()
    {
        while (ship.QVShip is { UpgradeShipDesign: { } next } own)
        {
            var user = UserManager.Instance.user;
            var now = SharedManager.CurrentTime();
            var left = own.UpgradeSecondsLeft(user, now);
            if (left <= 0)
            {
                Object.Active = false;
                ship.upgradeCompleteAction?.Invoke();
                yield break;
            }
            picture.SetImageSprite(next.MiniShipSprite);
            nameText.Text = next.ShipDesignName;
            timeText.Text = SharedManager.ConvertTimeToString((int)Math.Ceiling(left));
            progress.Value = (float)(1 - left / (left + (now - own.UpgradeStartDate).TotalSeconds));
            var price = SharedManager.RushPrice(own.UpgradeSecondsToRush(user, now), Haste.ShipUpgrade);
            var isBoost = ship.boostPaysForUpgrade?.Invoke() == true;
            priceIcon.Object.Active = !isBoost;
            priceText.Text = isBoost ? "Boost".Translate() : price.ToFormattedString(roundUp: true);
            priceButton.Active = price > 0;
            freeButton.Active = price == 0;
            yield return Wait.Seconds(1);
        }
    }
}
