/*
 * Carries an animation's number and key, under the XML name "Animation".
 */
namespace Quorvane.Game;

/// <summary>A flip-book of sprites.</summary>
[XmlName("Animation")]
public partial class QVAnimation : QVObject
{
    public int AnimationId { get; set; }
    public string Key { get; set; } = "";
}
