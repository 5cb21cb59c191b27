using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One entry of a reward or a cost.</summary>
public partial class QVResourceGroup
{
    public CurrencyType resourceType;
    public int resourceId;
    public int quantity;

    public QVResourceGroup() { }

    public QVResourceGroup(QVResourceGroup other) => (resourceType, resourceId, quantity) = (other.resourceType, other.resourceId, other.quantity);

    public SpriteDesign? GetSpriteForReward() => Later.Answer<SpriteDesign?>();
}
