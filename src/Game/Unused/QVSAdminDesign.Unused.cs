/*
 * Pairs an id with a name; the name may be null and starts so.
 */
namespace Quorvane.Game;

public class QVSAdminDesign : BaseModel
{
    public int Id { get; set; }
    public string? Name { get; set; }
}
