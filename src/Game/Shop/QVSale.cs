namespace Quorvane.Game;

/// <summary>Something that a player offers on the market, and what became of it.</summary>
[XmlName("Sale")]
public class QVSale : QVObject
{
    public int SaleId { get; set; }
    public SaleStatus SaleStatus { get; set; }
    public int Quantity { get; set; }
    public CurrencyType CurrencyType { get; set; }

    /// <summary>For all pieces together.</summary>
    public int CurrencyValue { get; set; }
    public int SellerShipId { get; set; }

    /// <summary>What the price is worth.</summary>
    public int VorazirValue { get; set; }
    public int BuyerShipId { get; set; }
    public int CharacterId { get; set; }
    [OrNoDate] public DateTime StatusDate { get; set; } = XmlValues.OriginDate;
    public int ItemId { get; set; }
    public int CharacterDesignId { get; set; }
    public int ItemDesignId { get; set; }
    public string SellerShipName { get; set; } = "";
    public string BuyerShipName { get; set; } = "";
}
