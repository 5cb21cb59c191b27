using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>The tabs of the inventory bar with their icons.</summary>
public sealed class InventoryButtons : Component
{
    private const int Items = 2;

    public Button[] buttons = null!;
    public Image[] icons = null!;

    public Button OfItems => buttons[Items];
}
