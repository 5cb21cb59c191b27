/*
 * Adds a design's type, id and quantity to the base request.
 */
namespace Quorvane.Game;

public class SendDesignRequestApi : EngineToolRequestApi
{
    public QVSAdminDesignType QVSAdminDesignType { get; set; }
    public int DesignId { get; set; }
    public int Quantity { get; set; }
}
