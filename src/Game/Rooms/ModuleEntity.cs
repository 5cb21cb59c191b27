using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The scene object that shows an item fitted to a room.</summary>
public partial class ModuleEntity : GameEntity
{
    private const float Ceiling = 15, Floor = 3;

    private bool alive;

    /// <summary>Parts of its template: the picture with its idle animation, and the border around it.</summary>
    public SceneObject? border, image, hpBarFrame, hpBar;
    public QVItem Item { get; set; } = null!;
    public RoomEntity? roomEntity;

    /// <summary>Whether the module has already acted in this battle.</summary>
    public bool jobDone;

    /// <summary>Whether the module is on the player's own ship.</summary>
    public bool visible;

    /// <summary>If off, taps and drags on it do nothing.</summary>
    public bool selectable = true;
    public FrameAnimation? animationObjectNew;
    public QVAnimation? idleAnimation;

    public override GameEntityType GameEntityType => GameEntityType.Module;
    public override bool IsAlive { get => alive; set => alive = value; }

    /// <summary>
    /// Takes its place in the room's row: one module for each cell from the left, on the floor or under the ceiling.
    /// </summary>
    public virtual void InitializeModule(QVItem item, RoomEntity roomEntity, int index)
    {
        Item = item;
        this.roomEntity = roomEntity;
        shipEntity = roomEntity.shipEntity;
        image = Object.Find("Image");
        border = Object.Find("Border");
        hpBarFrame = Object.Find("HpBarFrame");
        hpBar = Object.Find("HpBarFrame/HpBar");
        var design = item.ItemDesign;
        image.SetImageSprite(design?.ImageSprite);
        border.SetImageSprite(design?.BorderSprite);
        if (border.OrNull()?.Get<Graphic>() is { } frame)
            frame.Color = design?.IsDestroyed == true ? Color.Clear : Color.Black;
        visible = shipEntity.OrNull()?.QVShip.ShipId is { } ship && ship == ShipManager.Instance.PlayerShip?.ShipId;

        var height = image.OrNull()?.Height ?? 0;
        // The only cell of a small room stays free: its module stands to the left of it.
        var cell = roomEntity.RoomDesign is { Columns: < 2 } ? index - 1 : index;
        Object.SetAnchors(new(0, 1), new(0, 1));
        Object.AnchoredPosition =
            new((float)(Grid.GRID_WIDTH * (cell + 0.5)), height / 2 - ((float)roomEntity.Height - Floor));
        UpdateSpritePosition();
        if (IHomeScene.Current is { } home) ListenFor(home);
        else if (border.IsAlive()) border.Active = false;
        idleAnimation = design?.Metadata?.IdleAnimation;
        PlayIdleAnimation();
    }

    /// <summary>
    /// Sprinklers hang from the ceiling, and so do modules marked as reversed; a reversed sprinkler stands on the
    /// floor.
    /// </summary>
    public void UpdateSpritePosition()
    {
        if (!image.IsAlive() || Item.ItemDesign is not { } design) return;
        var isReversed = design.Metadata?.ReverseModulePosition == true;
        var hangs = design.ModuleType == ModuleType.WaterSprinkler ? !isReversed : isReversed;
        if (!hangs) return;
        image.AnchoredPosition = new(0, (float)(roomEntity.OrNull()?.Height ?? 0) - (image.Height + Ceiling));
        if (border.IsAlive()) border.AnchoredPosition = image.AnchoredPosition;
    }

    public void PlayIdleAnimation()
    {
        if (idleAnimation == null || !image.IsAlive()) return;
        animationObjectNew = AnimationManager.AddAnimationToObject(image, idleAnimation, nativeSize: true);
        animationObjectNew.Loops = true;
    }

    private void ListenFor(IHomeScene home)
    {
        foreach (var kind in (PointerKind[])
        [
            PointerKind.Click, PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag
        ])
            SharedManager.SetEventTrigger(Object, kind, data => home.ModuleInputEvent(Object, kind, data));
    }
}
