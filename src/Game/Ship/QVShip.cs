namespace Quorvane.Game;

/// <summary>One ship as the server tells of it: the player's own, or another's.</summary>
[XmlName("Ship")]
public partial class QVShip : QVObject
{
    public int ShipId { get; set; }
    public int ShipDesignId { get; set; }

    /// <summary>The hull at <see cref="UpdateDate"/>; it mends itself from then on.</summary>
    public double Hp { get; set; }
    public ShipStatus ShipStatus { get; set; }
    public int StandardCharacterDraws { get; set; }
    public int UniqueCharacterDraws { get; set; }
    public float BrightnessValue { get; set; }
    public float SaturationValue { get; set; }
    public float HueValue { get; set; }
    public float SkinOpacityValue { get; set; }
    [OrNoDate] public DateTime UpdateDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime StatusStartDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime UpgradeStartDate { get; set; } = XmlValues.OriginDate;
    public int UserId { get; set; }
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public int AllianceSpriteId { get; set; }
    public int OriginalRaceId { get; set; }
    public int UpgradeShipDesignId { get; set; }
    [OrNoDate] public DateTime ImmunityDate { get; set; } = XmlValues.OriginDate;
    public string ShipName { get; set; } = "";
    public double Shield { get; set; }
    public double TopLeftX { get; set; }
    public double TopLeftY { get; set; }
    public double CenterX { get; set; }
    public double CenterY { get; set; }
    public int SkinItemDesignId { get; set; }
    public string StickerString { get; set; } = "";
    public int OriginStarSystemId { get; set; }
    public int OriginNextStarSystemId { get; set; }
    [XmlName("StarSystemId")] public int DestinationStarSystemId { get; set; }
    public int FromStarSystemId { get; set; }
    public int NextStarSystemId { get; set; }
    [OrNoDate, XmlName("StarSystemArrivalDate")] public DateTime NextStarSystemArrivalDate { get; set; } = XmlValues.OriginDate;
    public int PowerScore { get; set; }

    public ShipDesign? ShipDesign => Designs.Find<ShipDesign>(ShipDesignId);
    public ShipDesign? UpgradeShipDesign => Designs.Find<ShipDesign>(UpgradeShipDesignId);
    public SpriteDesign? AllianceSprite => Designs.Find<SpriteDesign>(AllianceSpriteId);
    public ItemDesign? SkinItemDesign => Designs.Find<ItemDesign>(SkinItemDesignId);
}
