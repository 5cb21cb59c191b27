/*
 * Holds the designs read from a ChallengeDesigns element; empty until filled.
 */
namespace Quorvane.Game;

[XmlName("ChallengeDesigns")]
public sealed class ChallengeDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<ChallengeDesign> challengeDesigns = [];
}
