/*
 * Asks for designs, with the wanted type given as a QVSAdminDesignType.
 */
namespace Quorvane.Game;

public class GetDesignsRequestApi : EngineToolRequestApi
{
    public QVSAdminDesignType QVSAdminDesignType { get; set; }
}
