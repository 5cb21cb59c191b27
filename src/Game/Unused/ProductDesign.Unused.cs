namespace Quorvane.Game;

/// <summary>A store platform's product for a key of the catalogue.</summary>
public class ProductDesign : QVObject
{
    public int ProductDesignId { get; set; }
    public string ProductKey { get; set; } = "";
    public PlatformType PlatformType { get; set; }
    public string PlatformProductId { get; set; } = "";
}
