using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The space that ammunition takes, and how much there is: in a room's queue, and in all stores.</summary>
internal readonly record struct AmmoSpace(int totalQueue, int maxQueue, int totalStorageUsed, int maxStorage)
{
    public int Left => Math.Min(maxQueue - totalQueue, maxStorage - totalStorageUsed);
    public bool Fits(ItemDesign design, int quantity) => design.ItemSpace * quantity <= Left;
}
