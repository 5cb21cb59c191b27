using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The parts of a ship's template, which has them in the order from the back to the front.</summary>
public partial class ShipEntity
{
    public SceneObject shipInterior = null!;
    public SceneObject shipExterior = null!;
    public SceneObject shipShield = null!;
    public SceneObject gridLayer = null!;
    public SceneObject thrusterLayer = null!;

    /// <summary>Rooms and lift cars.</summary>
    public SceneObject roomLayer = null!;
    public SceneObject characterLayer = null!;

    /// <summary>Short effects: range marks, explosions.</summary>
    public SceneObject prefabLayer = null!;

    public SceneObject particleLayer = null!;
    public SceneObject clickDetector = null!;

    /// <summary>Lies over the rooms. The game puts nothing on it.</summary>
    public SceneObject innerLayer = null!;
    public SceneObject frameLayer = null!;
    public SceneObject overlayLayer = null!;
    public SceneObject skinLayer = null!;
    public SceneObject exteriorSkin = null!;
    public SceneObject exteriorSkinSecondLayer = null!;
    public SceneObject stickerLayer = null!;
    public SceneObject stickerShadowLayer = null!;
    public SceneObject exteriorWeaponsLayer = null!;
    public SceneObject flagIcon = null!;
}
