using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member on a ship.</summary>
public partial class CharacterEntity : GameEntity
{
    public QVCharacter Character { get; set; } = null!;

    /// <summary>The slot in its room, from the left; -1 for none yet.</summary>
    public int currentGridPosition { get; set; } = -1;

    public void InitializeAnimation() => Later.Answer();

    /// <summary>Takes a free slot of its room.</summary>
    public void SetToAvailableGridPosition(bool disableRandom) => Later.Answer();

    /// <summary>All that moves and turns with the figure.</summary>
    public SceneObject container { get; set; } = null!;
    public Grid? currentGrid { get; set; }

    public virtual void UpdateUI() => Later.Answer();

    /// <summary>A negative scale turns the figure round.</summary>
    public virtual void SwitchFacing(float scale) => Later.Answer();
}
