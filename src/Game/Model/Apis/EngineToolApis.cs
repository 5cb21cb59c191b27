/*
 * Carries the engine tool's calls: one pair of request and reply lists the designs of a type, the
 * other sends a quantity of one design. The empty base classes only group them.
 */
namespace Quorvane.Game;

public class EngineToolRequestApi : BaseRequestApi;

public class EngineToolResponseApi : BaseResponseApi;

public class GetDesignsRequestApi : EngineToolRequestApi
{
    public QVSAdminDesignType QVSAdminDesignType { get; set; }
}

public class SendDesignRequestApi : EngineToolRequestApi
{
    public QVSAdminDesignType QVSAdminDesignType { get; set; }
    public int DesignId { get; set; }
    public int Quantity { get; set; }
}

public class GetDesignsResponseApi : EngineToolResponseApi
{
    /// <summary>
    /// Null until a reply fills it, which differs from an empty list.
    /// </summary>
    public List<QVSAdminDesign>? QVSAdminDesigns { get; set; }
}

public class SendDesignResponseApi : EngineToolResponseApi;

public class QVSAdminDesign : BaseModel
{
    public int Id { get; set; }
    public string? Name { get; set; }
}

public class EngineToolModel : BaseModel;
