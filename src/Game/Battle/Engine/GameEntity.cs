using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The scene object that shows a ship, a room, a crew member or another record.</summary>
public abstract partial class GameEntity : Component
{
    [LivesWithOwner] private BattleFrameController? frames;
    private GameEntityType kind;
    private int _id;
    private bool alive;
    [NotState] private double _width, _height;
    private Vector2Double position = new(0, 0);

    /// <summary>The ship that owns this one; a ship owns itself.</summary>
    public ShipEntity? shipEntity { get; set; }

    /// <summary>The frame loop of the battle that the entity was made for; null elsewhere.</summary>
    [LivesWithOwner] public BattleFrameController Frames => frames ??= BattleController.CurrentBattleFrameController!;

    /// <summary>Whether the entity reacts to taps.</summary>
    [NotState] public bool touchAble { get; set; }

    /// <summary>The entity is selected in the home scene. A selected crew member stands still.</summary>
    [NotState] public bool isSelected { get; set; }

    /// <summary>Kept for its name; the game doesn't use it.</summary>
    [NotState] public Vector3 lastWorldPosition { get; set; }

    [NotState] public Vector3 Scale { get; set; } = Vector3.One;
    [NotState] public Vector3 Angles { get; set; }

    public virtual GameEntityType GameEntityType { get => kind; set => kind = value; }
    public virtual bool IsAlive { get => alive; set => alive = value; }
    public virtual int Id { get => _id; set => _id = value; }

    /// <summary>The width in ship pixels. The first one that isn't 0 is kept.</summary>
    public virtual double Width
    {
        get
        {
            if (_width == 0 && !IsDestroyed && Object != null) _width = Object.Width;
            return _width;
        }
    }

    public virtual double Height
    {
        get
        {
            if (_height == 0 && !IsDestroyed && Object != null) _height = Object.Height;
            return _height;
        }
    }

    /// <summary>
    /// The entity's place. The object is shared, so changing it moves the entity. On a ship the origin is the ship's
    /// centre.
    /// </summary>
    [NotCopied]
    public virtual Vector2Double Position
    {
        get => position;
        set
        {
            position = value;
            Appear();
        }
    }

    public virtual int OwnerId => shipEntity.OrNull()?.QVShip.UserId ?? 0;
    public virtual Vector2Double PositionInWorld => Position;
    public virtual Vector2Double LocalPosition => Position;

    protected override void OnCreated() => Object.SnapsToPixels = true;

    public virtual void ResizeGameObject() { }
    public virtual void Shake() { }
}
