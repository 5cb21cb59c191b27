using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The parts of a ship's template, from the back to the front.</summary>
public partial class ShipEntity
{
    public SceneObject shipInterior { get; set; } = null!;
    public SceneObject shipExterior { get; set; } = null!;
    public SceneObject shipShield { get; set; } = null!;
    public SceneObject gridLayer { get; set; } = null!;
    public SceneObject thrusterLayer { get; set; } = null!;

    /// <summary>Rooms and lift cars.</summary>
    public SceneObject roomLayer { get; set; } = null!;
    public SceneObject characterLayer { get; set; } = null!;

    /// <summary>Short effects: range marks, explosions.</summary>
    public SceneObject prefabLayer { get; set; } = null!;

    public SceneObject particleLayer { get; set; } = null!;
    public SceneObject clickDetector { get; set; } = null!;

    /// <summary>A copy of the inside on which printed and salvaged items lie.</summary>
    public SceneObject innerLayer { get; set; } = null!;
    public SceneObject frameLayer { get; set; } = null!;
    public SceneObject overlayLayer { get; set; } = null!;
    public SceneObject skinLayer { get; set; } = null!;
    public SceneObject exteriorSkin { get; set; } = null!;
    public SceneObject exteriorSkinSecondLayer { get; set; } = null!;
    public SceneObject stickerLayer { get; set; } = null!;
    public SceneObject stickerShadowLayer { get; set; } = null!;
    public SceneObject exteriorWeaponsLayer { get; set; } = null!;
    public SceneObject flagIcon { get; set; } = null!;
}
