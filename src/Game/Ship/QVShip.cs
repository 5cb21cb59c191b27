namespace Quorvane.Game;

/// <summary>One ship as the server describes it: the player's own, or another's.</summary>
[XmlName("Ship")]
public partial class QVShip : QVObject
{
    private ShipDesign? shipDesign, upgradeShipDesign;
    private SpriteDesign? allianceSprite;

    public int ShipId { get; set; }
    public int ShipDesignId { get; set; }

    /// <summary>The hull in whole points at <see cref="UpdateDate"/>; it repairs itself from then on.</summary>
    public double Hp
    {
        get;
        set
        {
            field = value;
            InitialHP = value * Hundredths;
            ConvertedHp = InitialHP;
        }
    }

    public ShipStatus ShipStatus { get; set; }

    /// <summary>Not used.</summary>
    public int StandardCharacterDraws { get; set; }

    /// <summary>Not used.</summary>
    public int UniqueCharacterDraws { get; set; }
    public float BrightnessValue { get; set; }
    public float SaturationValue { get; set; }
    public float HueValue { get; set; }
    public float SkinOpacityValue { get; set; }
    [OrNoDate] public DateTime UpdateDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    [OrNoDate]
    public DateTime StatusStartDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    [OrNoDate]
    public DateTime UpgradeStartDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public int UserId { get; set; }
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public int AllianceSpriteId { get; set; }
    public int OriginalRaceId { get; set; }
    public int UpgradeShipDesignId { get; set; }
    [OrNoDate]
    public DateTime ImmunityDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;
    public string ShipName { get; set; } = "";
    public double Shield { get; set; }

    /// <summary>Not used.</summary>
    public double TopLeftX { get; set; }

    /// <summary>Not used.</summary>
    public double TopLeftY { get; set; }

    /// <summary>The ship's place in a frame of a battle, as the server gives it for comparison.</summary>
    public double CenterX { get; set; }
    public double CenterY { get; set; }

    /// <summary>0 for a bare hull.</summary>
    public int SkinItemDesignId { get; set; }

    /// <summary>Reading it takes off the stickers that the player no longer owns.</summary>
    public string StickerString
    {
        get
        {
            CheckStickersQuantityUsage();
            return StickerText.Write(StickersToShow());
        }
        set => UsedStickers = StickerText.Read(value);
    }

    /// <summary>Where every ship begins.</summary>
    public const int FirstStar = 1;

    public int OriginStarSystemId { get; set; } = FirstStar;
    public int OriginNextStarSystemId { get; set; } = FirstStar;

    /// <summary>Where the journey ends, or where the ship is.</summary>
    [XmlName("StarSystemId")] public int DestinationStarSystemId { get; set; } = FirstStar;
    public int FromStarSystemId { get; set; } = FirstStar;
    public int NextStarSystemId { get; set; } = FirstStar;
    [OrNoDate, XmlName("StarSystemArrivalDate")]
    public DateTime NextStarSystemArrivalDate
    {
        get;
        set => field = XmlValues.WholeSecond(value);
    } = XmlValues.OriginDate;
    public int PowerScore { get; set; }

    public List<QVLift> Lifts { get; set; } = [];
    [OwnRows] public List<QVUserStarSystem>? UserStarSystems { get; set; }

    public ShipDesign? ShipDesign
    {
        get
        {
            if (shipDesign?.ShipDesignId != ShipDesignId) shipDesign = Designs.Find<ShipDesign>(ShipDesignId);
            return shipDesign;
        }
    }

    public ShipDesign? UpgradeShipDesign
    {
        get
        {
            if (upgradeShipDesign?.ShipDesignId != UpgradeShipDesignId)
                upgradeShipDesign = Designs.Find<ShipDesign>(UpgradeShipDesignId);
            return upgradeShipDesign;
        }
    }

    public SpriteDesign? AllianceSprite
    {
        get
        {
            if (allianceSprite?.SpriteId != AllianceSpriteId)
                allianceSprite = Designs.Find<SpriteDesign>(AllianceSpriteId);
            return allianceSprite;
        }
    }

    public ItemDesign? SkinItemDesign => Designs.Find<ItemDesign>(SkinItemDesignId);

    /// <summary>Whether it is the ship that the player commands.</summary>
    private bool IsPlayerShip => ShipManager.HasInstance && ShipManager.Instance.PlayerShip?.ShipId == ShipId;
}
