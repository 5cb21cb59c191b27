using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member as it is seen: on a ship, in a battle, in a list.</summary>
public partial class CharacterEntity : GameEntity
{
    /// <summary>Used in place of a slot while a figure has none yet.</summary>
    internal const int NoSlot = -1;

    /// <summary>From this merge tier on the figure shines.</summary>
    protected const int GoldTier = 3;

    private bool _isAlive = true;
    private QVCharacter _qvCharacter = null!;
    private RoomEntity? _currentRoom;

    /// <summary>The record that it shows.</summary>
    [NotCopied]
    public virtual QVCharacter Character
    {
        get => _qvCharacter;
        set
        {
            _qvCharacter = value;
            CharacterUpdate();
            ShowWhetherItCanLevelUp();
        }
    }

    /// <summary>The slot in its room, from the left, or <see cref="NoSlot"/>.</summary>
    public int currentGridPosition { get; set; } = NoSlot;

    /// <summary>The cell on which it stands or to which it walks.</summary>
    public Grid? currentGrid { get; set; }
    public Grid? previousGrid { get; set; }
    public Grid? targetGrid { get; set; }
    public Grid? preferredTargetGrid { get; set; }
    [NotCopied] public List<Grid> Path { get; } = new(64);
    [NotCopied] public List<Grid> teleportPath { get; } = new(64);

    /// <summary>Rooms to which it has found no path.</summary>
    public List<RoomEntity> noPathRoom { get; } = [];
    [NotCopied] public virtual RoomEntity? CurrentRoom { get => _currentRoom; set => _currentRoom = value; }

    /// <summary>The room that must be told of its death.</summary>
    [NotCopied] public RoomEntity? delegateRoomEntity { get; set; }

    public bool isWaitingLift { get; set; }
    public bool isBoardingLift { get; set; }
    public bool isTurning { get; set; }

    /// <summary>The target is on the enemy's ship, whose cells are counted from the other side.</summary>
    public bool isTargetingAnotherShip { get; set; }

    /// <summary>The button was pressed, or the log says that it was.</summary>
    public bool isManualUsePower { get; set; }

    /// <summary>The battle frame in which it used its ability; 0 while that is ready.</summary>
    public int usePowerFrame { get; set; }
    [NotState] public CharacterControlMode controlMode { get; set; }
    public bool isAndroid { get; set; }

    public override GameEntityType GameEntityType => GameEntityType.Character;
    public override int Id => Character.CharacterId;
    public override bool IsAlive { get => _isAlive; set => _isAlive = value; }
    public override double Width => container.IsAlive() ? container.Width : 0;
    public override double Height => container.IsAlive() ? container.Height : 0;

    /// <summary>Where effects on the whole figure are shown.</summary>
    public Vector3 MiddlePlace => container.ToWorldPoint(new Vector3(container.Rect.Center, 0));

    /// <summary>On its ship: the middle of the cell on whose floor it stands.</summary>
    [NotCopied]
    public override Vector2Double Position
    {
        get => base.Position;
        set
        {
            base.Position = value;
            if (!Object.IsDestroyed) Object.LocalPosition = LocalPosition.ConvertToVector3() with { Z = Object.Depth };
        }
    }

    /// <summary>Where the figure is drawn: a little above its place.</summary>
    public override Vector2Double LocalPosition => new(Position.x, Position.y + 2);
    public double XCoordinateShipRelative =>
        Relative(shipEntity.OrNull()?.Width, shipEntity.OrNull()?.Object.LocalScale.X < 0 ? -Position.x : Position.x);
    public double YCoordinateShipRelative => Relative(shipEntity.OrNull()?.Height, Position.y);

    /// <summary>A widget rather than a thing in the world.</summary>
    public virtual bool IsUI => false;

    /// <summary>Null for a record that can't tell.</summary>
    private bool? CanLevelUp => Character switch
    {
        QVMainCharacter own => own.CanLevelUp,
        QVBattleCharacter fighter => fighter.CanLevelUp,
        _ => null,
    };

    private void ShowWhetherItCanLevelUp()
    {
        if (CanLevelUp is { } can) SetLevelUpIconState(can && BattleManager.Instance.currentBattle == null);
    }

    public static string GetValidCommandResponse() => OneOf("On my way, Captain!", "Roger that!", "Affirmative!");
    public static string GetHappyResponse() =>
        OneOf("I'm feeling stronger!", "Thanks Captain!", "Woooow!", "Yahooooo!");

    public virtual void SetCharacterEntity(ShipEntity? ship, RoomEntity? room, QVCharacter crew)
    {
        shipEntity = ship;
        CurrentRoom = room;
        Character = crew;
        Position = new(Object.LocalPosition.X, Object.LocalPosition.Y);
        Scale = Object.LocalScale;
        UpdateUI();
    }

    /// <summary>Takes over what the record says about its body.</summary>
    public virtual void CharacterUpdate()
    {
        var designed = Character.CharacterDesign?.CharacterParts ?? [];
        foreach (var (part, design) in parts.Zip(designed))
        {
            part.characterEntity = this;
            part.QVCharacterPart = design;
            part.animTime = RestTime;
        }
        ResetToDefault();
        superPowerIcon.SetImageSprite(Character.CharacterDesign?.GetSuperPowerSprite());
    }

    /// <summary>Shows what may have changed in the record.</summary>
    public virtual void UpdateUI()
    {
        EnableGoldenEffect(Character.BoostLevel >= GoldTier);
        DefaultBarUpdate();
        ShowWhetherItCanLevelUp();
        SetMergeState(!Character.IsAvailable);
    }

    protected override void OnStart() =>
        levelUpIcon.SetImageSprite(SpriteManager.GetSpriteByKey("characterLevelUpSign"));

    protected override void OnEnabled()
    {
        if (_qvCharacter == null) return;
        ShowWhetherItCanLevelUp();
        if (wander) BeginWander(delay: 0);
        if (trainingStatTask != null) StartTrainingStatGainChecker();
    }

    protected override void OnDestroyed() => wander = false;

    private static double Relative(double? length, double place) => ((length ?? 0) / 2 + place).RoundToDigits(2);

    private static string OneOf(params ReadOnlySpan<string> answers) => answers[Random.Shared.Next(answers.Length)];
}
