using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The objects from the figure's template. Only the container, the figure and its three parts are required.
/// </summary>
public partial class CharacterEntity
{
    /// <summary>As large as the figure, with the same lower edge; it reacts to the pointer.</summary>
    public SceneObject container = null!;

    /// <summary>Holds the parts: it turns round and bounces with all of them.</summary>
    public SceneObject figure = null!;
    public CharacterPartObject head = null!;
    public CharacterPartObject body = null!;
    public CharacterPartObject legs = null!;

    /// <summary>Head, body, legs.</summary>
    [LivesWithOwner] public CharacterPartObject[] parts => field ??= [head, body, legs];

    public SceneObject? accessory;
    public SceneObject? petContainer;
    public SceneObject? passiveAura;

    /// <summary>Stands in for a crew member that isn't there yet.</summary>
    public SceneObject? mergeImage;

    /// <summary>Level, progress, merge tier and the sign of the ability, above the head.</summary>
    public SceneObject? barContainer;
    public SceneObject? barFrame;
    public SceneObject? barBackground;

    /// <summary>A bar whose width shows a share.</summary>
    public SceneObject? bar;
    public SceneObject? staminaBar;
    public Label? barText;
    public SceneObject? crewLevelFrame;
    public Label? crewLevelText;
    public SceneObject? crewTierFrame;
    public SceneObject? levelUpIcon;
    public SceneObject? levelUpFlash;
    public SceneObject? superPowerIcon;

    /// <summary>The emblem of the fleet, on lent crew.</summary>
    public SceneObject? allianceIcon;
    public SceneObject? selectionArrow;
}
