using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room or an item that can look different.</summary>
/// <param name="Picture">How it looks with a skin, or without any.</param>
/// <param name="Wear">Puts a skin on, or takes it off.</param>
public sealed record SkinWearer(string Name, string Description, int WornSetId, IReadOnlyList<Skin> Offered,
    Func<Skin?, SpriteDesign?> Picture, Action<Skin?> Wear)
{
    /// <summary>The android that is dressed, shown as a figure in place of a picture.</summary>
    public CharacterDesign? Android { get; init; }

    /// <summary>The room that is dressed: it moves in its large picture.</summary>
    public RoomDesign? Room { get; init; }

    /// <summary>How long a change takes.</summary>
    public double Seconds { get; init; }

    public bool HasChoice => WornSetId != 0 || Offered.Count > 0;
}
