using Quorvane.Engine;

namespace Quorvane.Game;

public interface IPoolItem
{
    /// <summary>Alike for all that were made from one template.</summary>
    string ItemIdentifier { get; }
    Component ItemComponent { get; }
}
