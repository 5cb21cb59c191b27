using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What players should hear before they pay for an item that they can't use yet, or no longer.</summary>
public static class ItemWarning
{
    public static string? Of(ItemDesign? item) => item?.ItemSubType switch
    {
        ItemSubType.BlueprintShip => ShipShopMenuPanel.ObstacleTo(item),
        ItemSubType.ShipSkin => ShipColorPickerPanel.PaintObstacle,
        ItemSubType.Sticker => ShipColorPickerPanel.StickerObstacle,
        _ => null,
    };

    /// <summary>The question whether to buy it, with the warning below.</summary>
    public static string Below(string question, ItemDesign? item) =>
        Of(item) is { } warning ? $"{question}\n{warning}" : question;
}
