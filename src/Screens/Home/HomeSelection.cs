using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is selected on the ship, and the marks around it.</summary>
public sealed class HomeSelection : HomePart
{
    /// <summary>The frame around it. What hangs on the pointer is its child.</summary>
    public SceneObject selectionHighlight = null!;
    public SceneObject selectionGhostLayerContainer = null!;
    public SceneObject selectionRadius = null!;

    /// <summary>A room, crew member, module or item.</summary>
    [NotCopied] public SceneObject? selectedObject { get; set; }
    [NotCopied] public CharacterEntity? selectedCharacter { get; set; }

    /// <summary>A room that is being bought is dragged by touch: it stays where it was let go.</summary>
    public bool purchasingRoomWithTouchInput { get; set; }

    /// <summary>Ends the selection, whatever it is; without one it tidies the marks.</summary>
    public void Deselect(SceneObject? selected) => Later.Answer();

    /// <summary>Destroys what hangs on the pointer.</summary>
    public void ClearMouseAttachments() => Later.Answer();
    public void DeselectRoom(SceneObject? selected, bool resetRoomPos) => Later.Answer();
    public void DeselectModule(SceneObject? selected, bool resetModulePos) => Later.Answer();
    public void DeselectItem(SceneObject? selected, bool resetItemPos) => Later.Answer();
    public void DeselectCrew(SceneObject? selected, bool resetCrewPos, bool reanimateCrew) => Later.Answer();
    public void OpenRoomProfileMenu() => Later.Answer();
    public void OpenCharacterProfileMenu() => Later.Answer();
}
