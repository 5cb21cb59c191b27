using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What is selected on the ship: a frame around it, everything else dimmed, and a bar with what can be done.
/// </summary>
public sealed partial class HomeSelection : HomePart
{
    private const float Margin = 2;

    private SceneObject? chosen;

    /// <summary>The frame around what is selected.</summary>
    public SceneObject selectionHighlight = null!;

    /// <summary>Rooms and crew that hang on the pointer are its children.</summary>
    public SceneObject selectionGhostLayerContainer = null!;

    public SceneObject selectionRadius = null!;

    /// <summary>A room, crew member or module. Setting it selects it.</summary>
    [NotCopied]
    public SceneObject? selectedObject
    {
        get => chosen.OrNull();
        set => Select(value);
    }

    /// <summary>The crew member that was selected last, and may no longer be. Setting it selects nothing.</summary>
    [NotCopied] public CharacterEntity? selectedCharacter { get; set; }

    /// <summary>Unused: a new room stays in the hand until it is placed or given up.</summary>
    public bool purchasingRoomWithTouchInput { get; set; }

    public void Select(SceneObject? thing)
    {
        if (thing.OrNull() == selectedObject) return;
        Deselect(selectedObject);
        if (thing?.Get<GameEntity>() is not { } entity) return;
        chosen = thing;
        entity.isSelected = true;
        if (entity is RoomEntity room) HomeScene.selectedRoom = room;
        if (entity is RoomEntity { HasTargetMode: true } gun) gun.ToggleRangeMarker(active: true);
        if (entity is CharacterEntity crew) selectedCharacter = crew;
        HomeScene.selectionMenuOpened = true;
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        selectionHighlight.Active = true;
        Frame(thing);
        DimOthers(entity);
        Hud.SelectionMenu.Show(entity);
        Hud.inventory.MakeRoomForSelection(isSelected: true);
    }

    /// <summary>Ends the selection, whatever it is; without one, it clears the marks.</summary>
    public void Deselect(SceneObject? selected)
    {
        switch (selected.OrNull()?.Get<GameEntity>())
        {
            case RoomEntity: DeselectRoom(selected, !purchasingRoomWithTouchInput); break;
            case CharacterEntity: DeselectCrew(selected, resetCrewPos: true, reanimateCrew: true); break;
            case ModuleEntity: DeselectModule(selected, resetModulePos: true); break;
            default: Tidy(); break;
        }
    }

    /// <param name="resetRoomPos">
    /// Unused, like the similar ones below: what hangs on the pointer goes back by itself.
    /// </param>
    public void DeselectRoom(SceneObject? selected, bool resetRoomPos) => End(selected);
    public void DeselectModule(SceneObject? selected, bool resetModulePos) => End(selected);

    public void DeselectItem(SceneObject? selected, bool resetItemPos)
    {
        End(selected);
        Hud.UpdateOrRefreshFullInventory();
    }

    public void DeselectCrew(SceneObject? selected, bool resetCrewPos, bool reanimateCrew)
    {
        if (selected.OrNull()?.Get<CharacterEntity>() is { } left) left.DestroyBubbleAnimation();
        End(selected);
        if (reanimateCrew && selected.OrNull()?.Get<CharacterMainEntity>() is { } crew) crew.BeginWander(delay: 0);
    }

    /// <summary>What hangs on the pointer goes back to where it came from.</summary>
    public void ClearMouseAttachments()
    {
        foreach (var part in World.Current.FindAll<HomePart>()) part.PutBack();
        selectionHighlight.DestroyChildren();
        selectionGhostLayerContainer.DestroyChildren();
    }

    public void OpenRoomProfileMenu() => Open("RoomMenuPanel");
    public void OpenCharacterProfileMenu() => Open("CharacterMenuPanel");

    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is RoomEntity or CharacterEntity)
            yield return new(ActionPlace.Details, "Details", "icon.info", ActionColor.Blue,
                selected is RoomEntity ? OpenRoomProfileMenu : OpenCharacterProfileMenu);
        var hasRules =
            selected is CharacterEntity || (selected is RoomEntity { Room: { } room } && AIMenuPanel.HasRules(room));
        if (hasRules)
            yield return new(ActionPlace.Rules, "AI", "icon.chip", ActionColor.Steel, Hud.ShowAIMenu);
    }

    protected override void OnLateFrame()
    {
        if (selectedObject.IsAlive()) Frame(selectedObject);
        else if (HomeScene.selectionMenuOpened) Tidy();
    }

    private void End(SceneObject? selected)
    {
        if (selected.OrNull()?.Get<GameEntity>() is { } entity) entity.isSelected = false;
        if (selected.OrNull()?.Get<RoomEntity>() is { } room)
        {
            room.CheckNotifications();
            room.ToggleRangeMarker(active: false);
        }
        Tidy();
    }

    private void Tidy()
    {
        chosen = null;
        purchasingRoomWithTouchInput = false;
        HomeScene.selectionMenuOpened = false;
        selectionHighlight.Active = false;
        selectionRadius.Active = false;
        Undim();
        if (Home.playerShipEntity.OrNull() is { } ship) ship.clickDetector.Active = false;
        Hud.SelectionMenu.Hide();
        Hud.inventory.MakeRoomForSelection(isSelected: false);
    }

    private void Frame(SceneObject thing)
    {
        var rect = thing.Rect;
        selectionHighlight.Position = thing.ToWorldPoint(new Vector3(rect.Center, 0));
        selectionHighlight.Size =
            new Vector2(rect.Width, rect.Height) * MathF.Abs(thing.WorldScale.X) + new Vector2(2 * Margin);
    }

    /// <summary>Opens a panel about what is selected, and ends the selection.</summary>
    internal void Open(string panel)
    {
        if (selectedObject.OrNull() is not { } selected) return;
        var opened = MenuPanelController.CreateMenuPanel(panel, Home.GetMenuPanel());
        if (opened == null) return;
        opened.Active = true;
        opened.Get<ISelectionPanel>()?.Show(selected);
        opened.Get<MenuPanel>()!.ShowMenu();
        Deselect(selected);
    }
}
