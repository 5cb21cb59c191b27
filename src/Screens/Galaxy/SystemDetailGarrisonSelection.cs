/*
 * Fills one row of a star's garrison list from a ship record and keeps that record, so that a
 * click can open the panel with its details.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A ship that defends a star.</summary>
public sealed class SystemDetailGarrisonSelection : Component
{
    public Image shipImage = null!;
    public Label nameText = null!;
    public Label livesText = null!;
    public Label attacksText = null!;
    public Label powerText = null!;

    private ShipGarrisonInfo shipGarrisonInfo = new();

    public void InitializeShipGarrisonInfo(ShipGarrisonInfo info)
    {
        shipGarrisonInfo = info;
        shipImage.SetImageSprite(info.ShipDesign?.MiniShipSprite, nativeSize: false);
        // Three ships of a kind read as the name and x3, a single one as the name alone.
        nameText.Text = Markup.Plain(info.Quantity > 1 ? $"{info.ShipName} x{info.Quantity}" : info.ShipName);
        livesText.Text = $"{info.ShipDesign?.Lives}";
        attacksText.Text = $"{info.ShipDesign?.Attacks}";
        // Power of one ship, not multiplied by the quantity.
        powerText.Text = $"{info.PowerScore}";
    }

    private void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<SystemGarrisonInfoPanel>(panel => panel.shipGarrisonInfo = shipGarrisonInfo,
            "FleetWar/SystemGarrisonInfoPanel");
    }
}
