using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A ship in a panel, with everything that a ship shows: by its record, or as a hull fresh from the yard. The player's
/// own ship is as it was painted.
/// </summary>
public sealed class ShipPicture : Component
{
    [NotCopied] public ShipCanvasEntity? Ship { get; private set; }

    public void Show(ShipDesign hull, bool interior = false)
    {
        var shown = new QVShip { ShipDesignId = hull.ShipDesignId, OriginalRaceId = hull.RaceId, SkinOpacityValue = 1 };
        if (ShipManager.Instance.PlayerShip is { } own && own.ShipDesignId == hull.ShipDesignId)
        {
            shown.MapFrom(own);
            // The copy has no items, so its stickers would count as lost.
            shown.ShipId = 0;
            shown.UsedStickers = [.. own.StickersToShow()];
        }
        Show(shown, interior);
    }

    public void Show(QVShip record, bool interior = false)
    {
        Ship.OrNull()?.Object.Destroy();
        ShipManager.Instance.CreateCanvasShip(record, Object, buttonDel: null, ship =>
        {
            Ship = (ShipCanvasEntity)ship;
            ship.Object.LocalPosition = default;
            // Outer parts take their places from the ship's cells.
            ship.CreateGridsNew(del: null, flip: false, createGridObjects: interior);
            ship.CreateOrRefreshThrusters();
            ship.ShowShip(showExterior: !interior, animateScale: false, scaleTime: 0);
        });
    }
}
