using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What its template gives it. Only the container and the three parts must be there.</summary>
public partial class CharacterEntity
{
    /// <summary>As large as the figure, standing on its lower edge; it feels the pointer.</summary>
    public SceneObject container { get; set; } = null!;

    /// <summary>Holds the parts: it turns round and bounces with all of them.</summary>
    public SceneObject figure { get; set; } = null!;
    public CharacterPartObject head { get; set; } = null!;
    public CharacterPartObject body { get; set; } = null!;
    public CharacterPartObject legs { get; set; } = null!;

    /// <summary>Head, body, legs.</summary>
    [LivesWithOwner] public CharacterPartObject[] parts => field ??= [head, body, legs];

    public SceneObject? accessory { get; set; }
    public SceneObject? petContainer { get; set; }
    public SceneObject? passiveAura { get; set; }

    /// <summary>Stands in for a crew member that isn't there yet.</summary>
    public SceneObject? mergeImage { get; set; }

    /// <summary>All that is shown above the head.</summary>
    public SceneObject? barContainer { get; set; }
    public SceneObject? barFrame { get; set; }
    public SceneObject? barBackground { get; set; }

    /// <summary>Its width tells a share.</summary>
    public SceneObject? bar { get; set; }
    public SceneObject? staminaBar { get; set; }
    public Label? barText { get; set; }
    public SceneObject? crewLevelFrame { get; set; }
    public Label? crewLevelText { get; set; }
    public SceneObject? crewTierFrame { get; set; }
    public SceneObject? levelUpIcon { get; set; }
    public SceneObject? levelUpFlash { get; set; }
    public SceneObject? superPowerIcon { get; set; }

    /// <summary>The emblem of the fleet, on lent crew.</summary>
    public SceneObject? allianceIcon { get; set; }
    public SceneObject? selectionArrow { get; set; }
}
