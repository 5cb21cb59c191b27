using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member.</summary>
[XmlName("Character")]
public partial class QVCharacter : QVObject
{
    private CharacterDesign? characterDesign;

    public int CharacterId { get; set; }
    public int CharacterDesignId { get; set; }
    public string CharacterName { get; set; } = "";

    /// <summary>Members may have written it in colours.</summary>
    public string ShownName => Markup.PlainButColored(CharacterName);

    /// <summary>The name to sort by, also shown where no colours can be.</summary>
    public string BareName => Markup.Uncolored(CharacterName);
    public int Level { get; set; } = 1;

    /// <summary>0 while the crew member isn't on the ship.</summary>
    public int RoomId { get; set; }
    public int TargetRoomId { get; set; }
    public int OriginRoomId { get; set; }
    public int Xp { get; set; }
    [XmlName("ItemIds")] public List<int> EquippedItemIds { get; set; } = [];

    /// <summary>When it was lent to the fleet.</summary>
    [OrNoDate]
    public DateTime DeploymentDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public int ShipId { get; set; }
    public int OwnerShipId { get; set; }
    public string OwnerUsername { get; set; } = "";

    /// <summary>The face of the player who lends the crew member.</summary>
    public int OwnerSpriteId { get; set; }

    /// <summary>The date when an egg hatches. Until then the crew member is one.</summary>
    [OrNoDate]
    public DateTime AvailableDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public int SkillPoints { get; set; }
    public int HpImprovement { get; set; }
    public int PilotImprovement { get; set; }
    public int RepairImprovement { get; set; }
    public int WeaponImprovement { get; set; }
    public int ScienceImprovement { get; set; }
    public int EngineImprovement { get; set; }
    public int AttackImprovement { get; set; }
    public int AbilityImprovement { get; set; }
    public int StaminaImprovement { get; set; }

    /// <summary>The fatigue after the last training. It wears off over the hours.</summary>
    public int Fatigue { get; set; }
    [OrNoDate]
    public DateTime TrainingEndDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public int TrainingDesignId { get; set; }

    /// <summary>How often the crew member was boosted.</summary>
    public int BoostLevel { get; set; }
    public double XCoordinate { get; set; }
    public double YCoordinate { get; set; }
    public double XCoordinateShipRelative { get; set; }
    public double YCoordinateShipRelative { get; set; }
    public double BattleCharacterHp { get; set; }
    public double Stamina { get; set; }

    /// <summary>Bits of <see cref="CharacterFlags"/>.</summary>
    public int Flags { get; set; }
    public int FrameToAttackOrRepair { get; set; }

    public bool IsNew
    {
        get;
        set
        {
            field = value;
            IsNewThisSession |= value;
        }
    }

    [XmlName("SkinKey")] public int SkinId { get; set; }

    /// <summary>New in this session, until its stats have been seen.</summary>
    [NotXml] public bool IsNewThisSession { get; set; }

    public CharacterDesign? CharacterDesign
    {
        get
        {
            if (characterDesign?.CharacterDesignId != CharacterDesignId)
                characterDesign = Designs.Find<CharacterDesign>(CharacterDesignId);
            return characterDesign;
        }
    }

    /// <summary>Whether it has hatched, and isn't being merged.</summary>
    public virtual bool IsAvailable => SharedManager.CurrentTime(checkBattleTime: true) >= AvailableDate;

    /// <summary>What its figure visibly does.</summary>
    [NotXml] public CharacterStatus characterStatus { get; set; }

    /// <summary>In hundredths, live in a battle.</summary>
    [NotXml] public virtual double Hp { get; set; }

    public bool IsCaptain => CharacterDesign?.IsCaptain == true;

    /// <summary>What its collection gives it where it serves.</summary>
    [NotXml] public CollectionBonus collectionBonus { get; private set; } = new();

    public bool AICommandLimitReached =>
        CharacterActions.Count >= (ShipManager.Instance.PlayerShip?.MaximumAICommands ?? 0);

    /// <summary>A new crew member of this design, as it would join.</summary>
    public static QVCharacter Recruit(CharacterDesign design) =>
        new() { CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName };

    /// <summary>A copy that shares everything it refers to, without what a battle added to its stats.</summary>
    public virtual QVCharacter Clone()
    {
        var copy = (QVCharacter)MemberwiseClone();
        copy.stats = null;
        return copy;
    }
}
