/*
 * Fills a menu panel from one garrison entry each time it is shown, and hands that entry's user id
 * on when the player inspects the ship.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the ships that defend a star, and a button to inspect it.</summary>
public sealed class SystemGarrisonInfoPanel : MenuPanel
{
    public Image shipImage = null!;
    public Label descriptionText = null!;
    public Label livesText = null!;
    public Label attacksText = null!;
    public Label powerText = null!;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public ShipGarrisonInfo shipGarrisonInfo { get; set; } = null!;

    /// <summary>
    /// Needs shipGarrisonInfo to be set first; a later change to it shows only at the next call.
    /// </summary>
    public override void ShowMenu()
    {
        base.ShowMenu();
        var (info, design) = (shipGarrisonInfo, shipGarrisonInfo.ShipDesign);
        titleText.Text = design?.ShipDesignName ?? "";
        descriptionText.Text = design?.ShipDescription ?? "";
        shipImage.SetImageSprite(design?.MiniShipSprite);
        // With no design, null interpolates to empty text, so the label is blank, not 0.
        livesText.Text = $"{design?.Lives}";
        attacksText.Text = $"{design?.Attacks}";
        // Comes from the garrison entry, so it shows even without a design.
        powerText.Text = $"{info.PowerScore}";
    }

    private void InspectShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MatchStart.InspectFromMap(shipGarrisonInfo.UserId);
    }
}
