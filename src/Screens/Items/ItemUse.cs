using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Why an item can't be used now.</summary>
internal readonly record struct CannotUse(string Title, string Message, bool IsError);

/// <summary>What the use button does for one kind of item.</summary>
internal sealed record ItemUse
{
    /// <summary>Null when it can be used.</summary>
    public Func<ItemDesign, CannotUse?> Refused { get; init; } = static _ => null;

    /// <summary>Opens something else in place of a question.</summary>
    public Action<ItemActivation, ItemDesign>? Open { get; init; }

    public Func<ItemActivation, ItemDesign, string> Question { get; init; } =
        static (part, design) => $"<color=yellow>{part.currentActivateQuantity}</color>x {design.ItemDesignName}";

    /// <summary>The player has confirmed.</summary>
    public Action<ItemActivation> Activate { get; init; } = static part => part.OpenPack();
}
