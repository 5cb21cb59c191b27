namespace Quorvane.Game;

/// <summary>Taking over what a reply says about the same ship.</summary>
public partial class QVShip
{
    /// <summary>
    /// Everything that the server keeps about the ship itself, but not its rooms, crew, items, explored stars or cells.
    /// </summary>
    public virtual void MapFrom(QVShip other)
    {
        ShipId = other.ShipId;
        ShipDesignId = other.ShipDesignId;
        Hp = other.Hp;
        Lifts = other.Lifts;
        ShipStatus = other.ShipStatus;
        StandardCharacterDraws = other.StandardCharacterDraws;
        UniqueCharacterDraws = other.UniqueCharacterDraws;
        BrightnessValue = other.BrightnessValue;
        SaturationValue = other.SaturationValue;
        HueValue = other.HueValue;
        SkinOpacityValue = other.SkinOpacityValue;
        UpdateDate = other.UpdateDate;
        StatusStartDate = other.StatusStartDate;
        UpgradeStartDate = other.UpgradeStartDate;
        ImmunityDate = other.ImmunityDate;
        UserId = other.UserId;
        AllianceId = other.AllianceId;
        AllianceName = other.AllianceName;
        AllianceSpriteId = other.AllianceSpriteId;
        OriginalRaceId = other.OriginalRaceId;
        UpgradeShipDesignId = other.UpgradeShipDesignId;
        ShipName = other.ShipName;
        Shield = other.Shield;
        TopLeftX = other.TopLeftX;
        TopLeftY = other.TopLeftY;
        CenterX = other.CenterX;
        CenterY = other.CenterY;
        SkinItemDesignId = other.SkinItemDesignId;
        PowerScore = other.PowerScore;

        // Stickers are copied one by one. Their text leaves out those whose items the other record doesn't carry.
        UsedStickers = [.. other.UsedStickers.Select(static sticker => new QVSticker(sticker))];
        UpdateTravelData(other);
    }

    /// <summary>Takes over the place to which joining a challenge has moved the ship.</summary>
    public virtual void MapChallengeDataFromShip(QVShip other)
    {
        DestinationStarSystemId = other.DestinationStarSystemId;
        NextStarSystemArrivalDate = other.NextStarSystemArrivalDate;
        OriginStarSystemId = other.OriginStarSystemId;
        OriginNextStarSystemId = other.OriginNextStarSystemId;
    }

    /// <summary>Takes over a journey that has begun or changed.</summary>
    public void UpdateTravelData(QVShip other)
    {
        OriginStarSystemId = other.OriginStarSystemId;
        OriginNextStarSystemId = other.OriginNextStarSystemId;
        DestinationStarSystemId = other.DestinationStarSystemId;
        FromStarSystemId = other.FromStarSystemId;
        NextStarSystemId = other.NextStarSystemId;
        NextStarSystemArrivalDate = other.NextStarSystemArrivalDate;
    }
}
