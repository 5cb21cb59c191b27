namespace Quorvane.Game;

/// <summary>A player.</summary>
[XmlName("User")]
public partial class QVUser : QVObject
{
    public int Id { get; set; }
    public UserType UserType { get; set; }
}
