using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member aboard in the home scene, or on a ship that the player looks at.</summary>
public partial class CharacterMainEntity : CharacterEntity
{
    /// <summary>Moves its bars into the ship's shared container.</summary>
    public void MoveToWorldContainer(SceneObject container) => Later.Answer();

    /// <summary>Keeps them beside the figure.</summary>
    public void UpdateWorldObjectsPosition() => Later.Answer();
}
