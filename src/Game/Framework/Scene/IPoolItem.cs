using Quorvane.Engine;

namespace Quorvane.Game;

public interface IPoolItem
{
    /// <summary>The same for everything made from one template.</summary>
    string ItemIdentifier { get; }
    Component ItemComponent { get; }
}
