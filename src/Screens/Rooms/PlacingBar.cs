/*
 * Fills the bar from one RoomDesign in a single call of Show. Giving up is left to the caller: the
 * cancel button plays its click and runs the action it was handed, and the bar doesn't close
 * itself.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Says what is being placed, what it costs and whether the
/// ship's power is enough for it, and lets the player give it up.
/// </summary>
public sealed class PlacingBar : Component
{
    public Image logo = null!;
    public Label nameText = null!;
    public Image costIcon = null!;
    public Label costText = null!;
    public Label timeText = null!;
    public Label powerText = null!;
    public ActionButton cancel = null!;

    public void Show(RoomDesign design, Action giveUp)
    {
        cancel.Show(new(ActionPlace.Second, "Cancel", "icon.cross", ActionColor.Steel, () =>
        {
            SoundManager.Instance.PlaySound("Click.ogg");
            giveUp();
        }));
        logo.Sprite = (design.LogoSprite ?? design.InteriorSprite)?.EngineSprite;
        nameText.Text = design.RoomName;
        // A null price means that the room costs nothing: the icon is hidden and the text says so.
        var price = RoomPrices.New(design);
        costIcon.Object.Active = price != null;
        costIcon.SetImageSprite(price?.GetSpriteForReward(), nativeSize: false);
        costText.Text = price?.quantity.ToFormattedString(roundUp: true) ?? "FREE".Translate();
        timeText.Text = design.ConstructionTime > 0 ? SharedManager.ConvertTimeToString(design.ConstructionTime) : "";
        // Power is shown for battle rooms and reactors alone, and the figures need the player's
        // ship, since PowerShares works them out for that ship with this design.
        powerText.Object.Active = design.IsBattleRoom || design.RoomType == RoomType.Reactor;
        if (!powerText.Object.Active || ShipManager.Instance.PlayerShip is not { } ship) return;
        var (given, taken) = PowerShares.With(ship, design);
        powerText.Text = SelectionTexts.Power(given, taken);
    }
}
