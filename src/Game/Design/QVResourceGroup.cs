using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One entry of a reward or a cost.</summary>
public partial class QVResourceGroup
{
    public CurrencyType resourceType;

    public SpriteDesign? GetSpriteForReward() => Later.Answer<SpriteDesign?>();
}
