namespace Quorvane.Game;

/// <summary>The request for tables that change often.</summary>
public sealed class ListAllDynamicDesignsApi : DesignVersionsApi
{
    public int ListItemDesignVersion { get; set; }
    public int ListAllPromotionDesignVersion { get; set; }
    public int ListAllTaskDesignVersion { get; set; }
}
