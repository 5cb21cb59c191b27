using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Why an item can't be used now.</summary>
internal readonly record struct CannotUse(string Title, string Message, bool IsError);

/// <summary>What the use button does for one kind of item.</summary>
internal sealed record ItemUse
{
    /// <summary>None when it can be used.</summary>
    public Func<ItemDesign, CannotUse?> Refused { get; init; } = static _ => null;

    /// <summary>Opens something else in place of a question.</summary>
    public Action<ItemOptionsMenuPanel, ItemDesign>? Open { get; init; }

    public Func<ItemOptionsMenuPanel, ItemDesign, string> Question { get; init; } =
        static (panel, design) => $"<color=yellow>{panel.currentActivateQuantity}</color>x {design.ItemDesignName}";

    /// <summary>The player has confirmed.</summary>
    public Action<ItemOptionsMenuPanel> Activate { get; init; } = static panel => panel.OpenPack();
}
