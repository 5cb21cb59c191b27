/*
 * Carries a list of designs, which is null until it is set.
 */
namespace Quorvane.Game;

public class GetDesignsResponseApi : EngineToolResponseApi
{
    public List<QVSAdminDesign>? QVSAdminDesigns { get; set; }
}
