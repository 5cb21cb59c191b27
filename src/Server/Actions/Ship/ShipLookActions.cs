using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Game;

namespace Quorvane.Server;

internal static partial class ShipLookActions
{
    private const float WidestColour = 360;
    private const int MostStickers = 100;

    [Action("/ShipService/CustomiseShip3")]
    public static Reply Paint(Ask ask) => Change(ask, ship =>
        (ship.BrightnessValue, ship.SaturationValue, ship.HueValue, ship.SkinOpacityValue) =
        (Value(ask, "brightnessValue"), Value(ask, "saturationValue"), Value(ask, "hueValue"), Value(ask, "skinOpacityValue")));

    /// <summary>0 takes the skin off.</summary>
    [Action("/ShipService/UpdateShipSkin")]
    public static Reply UpdateSkin(Ask ask) => Change(ask, ship =>
    {
        var skin = ask.Int("skinItemDesignId");
        if (skin != 0 && ask.Item(skin).Quantity < 1) throw new Refusal("This isn't yours.");
        ship.SkinItemDesignId = skin;
    });

    /// <summary>Stickers as "12@-3.5-20-1|7@10-20": the item, its place and its size. No more of one than the player owns.</summary>
    [Action("/ShipService/UpdateShipStickers")]
    public static Reply UpdateStickers(Ask ask) => Change(ask, ship =>
    {
        var text = ask.Text("stickerString", "").Replace(" ", "", StringComparison.Ordinal);
        var stickers = text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static entry => Sticker().Match(entry)).ToList();
        if (stickers.Count > MostStickers || stickers.Exists(static sticker => !sticker.Success)) throw new Refusal("These stickers can't be read.");
        foreach (var (design, count) in stickers.CountBy(static sticker => int.Parse(sticker.Groups[1].Value, CultureInfo.InvariantCulture)))
        {
            if (ask.Item(design).Quantity < count) throw new Refusal("This isn't yours.");
        }
        ship.StickerString = text;
    });

    private static Reply Change(Ask ask, Action<QVShip> change)
    {
        var ship = Ships.Named(ask);
        change(ship);
        ask.Save(ship);
        return [];
    }

    private static float Value(Ask ask, string field) => ask.Float(field) is var value && Math.Abs(value) <= WidestColour ? value : throw new Refusal("This colour is out of range.");

    [GeneratedRegex(@"^(\d{1,9})@-?\d{1,6}(\.\d{1,9})?--?\d{1,6}(\.\d{1,9})?(--?\d{1,6}(\.\d{1,9})?)?$", RegexOptions.CultureInvariant)]
    private static partial Regex Sticker();
}
