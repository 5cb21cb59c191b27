using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crate of what a room has salvaged.</summary>
public partial class SalvageEntity : Component
{
    /// <summary>Opens it; the goods fly out. Only with <paramref name="updateItems"/> they are added here.</summary>
    public void CollectSalvage(bool updateItems) => Later.Answer();
}
