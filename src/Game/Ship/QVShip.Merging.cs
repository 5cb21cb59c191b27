namespace Quorvane.Game;

/// <summary>Taking over what a reply tells of the same ship.</summary>
public partial class QVShip
{
    /// <summary>All that the server keeps of a ship itself; neither rooms, crew and items nor the cells.</summary>
    public virtual void MapFrom(QVShip other)
    {
        (ShipId, ShipDesignId, Hp, Lifts, ShipStatus) = (other.ShipId, other.ShipDesignId, other.Hp, other.Lifts, other.ShipStatus);
        (StandardCharacterDraws, UniqueCharacterDraws) = (other.StandardCharacterDraws, other.UniqueCharacterDraws);
        (BrightnessValue, SaturationValue, HueValue, SkinOpacityValue) = (other.BrightnessValue, other.SaturationValue, other.HueValue, other.SkinOpacityValue);
        (UpdateDate, StatusStartDate, UpgradeStartDate, ImmunityDate) = (other.UpdateDate, other.StatusStartDate, other.UpgradeStartDate, other.ImmunityDate);
        (UserId, AllianceId, AllianceName, AllianceSpriteId) = (other.UserId, other.AllianceId, other.AllianceName, other.AllianceSpriteId);
        (OriginalRaceId, UpgradeShipDesignId, ShipName, Shield) = (other.OriginalRaceId, other.UpgradeShipDesignId, other.ShipName, other.Shield);
        (TopLeftX, TopLeftY, CenterX, CenterY) = (other.TopLeftX, other.TopLeftY, other.CenterX, other.CenterY);
        (SkinItemDesignId, PowerScore) = (other.SkinItemDesignId, other.PowerScore);

        // Not through the text: that leaves out stickers whose items the other record doesn't carry.
        UsedStickers = [.. other.UsedStickers.Select(static sticker => new QVSticker(sticker))];
        UpdateTravelData(other);
    }

    /// <summary>Joining a challenge moves the ship.</summary>
    public virtual void MapChallengeDataFromShip(QVShip other)
    {
        (DestinationStarSystemId, NextStarSystemArrivalDate) = (other.DestinationStarSystemId, other.NextStarSystemArrivalDate);
        (OriginStarSystemId, OriginNextStarSystemId) = (other.OriginStarSystemId, other.OriginNextStarSystemId);
    }

    /// <summary>A journey has begun.</summary>
    public void UpdateTravelData(QVShip other)
    {
        (OriginStarSystemId, OriginNextStarSystemId) = (other.OriginStarSystemId, other.OriginNextStarSystemId);
        (DestinationStarSystemId, FromStarSystemId, NextStarSystemId) = (other.DestinationStarSystemId, other.FromStarSystemId, other.NextStarSystemId);
        NextStarSystemArrivalDate = other.NextStarSystemArrivalDate;
    }
}
