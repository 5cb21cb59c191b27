using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member on a ship.</summary>
public partial class CharacterEntity : GameEntity
{
    private bool _isAlive = true;

    public virtual QVCharacter Character { get; set; } = null!;

    /// <summary>The slot in its room, from the left; -1 for none yet.</summary>
    public int currentGridPosition { get; set; } = -1;

    /// <summary>All that moves and turns with the figure; as large as it.</summary>
    public SceneObject container { get; set; } = null!;

    /// <summary>The cell on which it stands or to which it walks.</summary>
    public Grid? currentGrid { get; set; }
    public Grid? previousGrid { get; set; }
    public Grid? targetGrid { get; set; }
    public List<Grid> Path { get; set; } = [];

    /// <summary>Found out of reach.</summary>
    public List<RoomEntity> noPathRoom { get; } = [];
    public virtual RoomEntity? CurrentRoom { get; set; }

    public bool isWaitingLift { get; set; }
    public bool isBoardingLift { get; set; }

    /// <summary>On the other side's ship, whose cells count the other way round.</summary>
    public bool isTargetingAnotherShip { get; set; }

    /// <summary>The button was pressed, or the log says that it was.</summary>
    [NotState] public bool isManualUsePower { get; set; }

    /// <summary>The battle frame in which it used its ability; 0 for one that is ready.</summary>
    public int usePowerFrame { get; set; }
    public bool isAndroid { get; set; }
    public ItemDesign? weaponDesign { get; set; }

    /// <summary>A tap may show its stats.</summary>
    [NotState] public bool showsStats { get; set; } = true;

    public override GameEntityType GameEntityType => GameEntityType.Character;
    public override int Id => Character.CharacterId;
    public override bool IsAlive { get => _isAlive; set => _isAlive = value; }
    public override Vector2Double LocalPosition => new(Position.x, Position.y + 2);

    public override double Width => container.IsAlive() ? container.Width : 0;
    public override double Height => container.IsAlive() ? container.Height : 0;

    public virtual void SetCharacterEntity(ShipEntity? ship, RoomEntity? room, QVCharacter crew)
    {
        (Character, shipEntity, CurrentRoom) = (crew, ship, room);
        ResizeGameObject();
        UpdateUI();
    }

    /// <summary>As wide as the widest part, as high as all on one another. The sizes come from the records, with or without pictures.</summary>
    public override void ResizeGameObject()
    {
        var (width, height) = (0, 0);
        foreach (var part in Character.CharacterDesign?.CharacterParts ?? [])
        {
            if (part.StandardSprite is { } sprite) (width, height) = (Math.Max(width, sprite.Width), height + sprite.Height);
        }
        container.Size = new Vector2(width, height);
    }

    /// <summary>What it is seen to do.</summary>
    [NotCopied] public CharacterStatus Status { get => Character.characterStatus; set => Character.characterStatus = IsAlive ? value : Character.characterStatus; }
}
