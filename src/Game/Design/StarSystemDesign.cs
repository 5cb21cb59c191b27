/*
 * Pairs a star system's id and title under the name StarSystem.
 */
namespace Quorvane.Game;

[XmlName("StarSystem")]
public partial class StarSystemDesign : QVObject
{
    public int StarSystemId { get; set; }
    public string StarSystemTitle { get; set; } = "";
}
