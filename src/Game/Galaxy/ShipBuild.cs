using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// An entry of a star system's queue of ships to build. Its text is the design's id, "x" and the quantity.
/// </summary>
public class ShipBuild
{
    public int quantity;
    public ShipBuildDesign? shipBuildDesign;

    public ShipBuild() { }

    public ShipBuild(ShipBuild other)
    {
        quantity = other.quantity;
        shipBuildDesign = other.shipBuildDesign;
    }

    public static ShipBuild[] ParseManufactureStrings(string? theString, bool includeZero = false, char separator = '|')
    {
        if (string.IsNullOrWhiteSpace(theString)) return [];
        var builds = theString.Split(separator).Select(static piece =>
        {
            var build = new ShipBuild();
            build.ParseManufactureString(piece);
            return build;
        });
        return builds.Where(b => includeZero || b.quantity != 0).ToArray();
    }

    /// <summary>Reads an entry. An id alone stands for one ship.</summary>
    public void ParseManufactureString(string parsedBuildString)
    {
        var parts = parsedBuildString.Split('x');
        shipBuildDesign = Designs.Find<ShipBuildDesign>(Number(parts[0]));
        quantity = parts.Length > 1 ? Number(parts[^1]) : 1;
    }

    public string ToStringFormat() =>
        string.Create(CultureInfo.InvariantCulture, $"{shipBuildDesign?.ShipBuildDesignId ?? 0}x{quantity}");

    private static int Number(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
