namespace Quorvane.Game;

/// <summary>A message to one player or to many.</summary>
[XmlName("Message")]
public partial class QVMessage : QVObject
{
    public MessageType MessageType { get; set; }
    public ActivityType ActivityType { get; set; }

    /// <summary>What comes with it: a reward or a price, or a record as XML text.</summary>
    public string ActivityArgument { get; set; } = "";
    public string Argument { get; set; } = "";
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public int AllianceSpriteId { get; set; }
    public int ChannelId { get; set; }
    [XmlName("Message")] public string MessageString { get; set; } = "";
    public DateTime MessageDate { get; set; }

    /// <summary>0 for what is only passing by.</summary>
    public int MessageId { get; set; }
    public int ToUserId { get; set; }
    public int UserId { get; set; }
    public string UserName { get; set; } = "";
    public int UserSpriteId { get; set; }
    public int RibbonSpriteId { get; set; }
    public int Trophy { get; set; }
    public int ShipDesignId { get; set; }
    public int SaleId { get; set; }
}
