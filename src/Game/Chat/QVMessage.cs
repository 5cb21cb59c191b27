using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>A message to one player or to many.</summary>
[XmlName("Message"), JsonConverter(typeof(QVMessageConverter))]
public partial class QVMessage : QVObject
{
    private string text = "";

    public MessageType MessageType { get; set; }
    public ActivityType ActivityType { get; set; }
    public string ActivityArgument { get; set; } = "";
    public string Argument { get; set; } = "";
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public int AllianceSpriteId { get; set; }
    public int ChannelId { get; set; }
    [XmlName("Message")]
    public string MessageString { get => text; set => text = value.Replace("%0a", "\n", StringComparison.Ordinal); }
    [OrNoDate] public DateTime MessageDate { get; set; } = XmlValues.OriginDate;
    public int MessageId { get; set; }
    public int ToUserId { get; set; }
    public int UserId { get; set; }
    public string UserName { get; set; } = "";
    public int UserSpriteId { get; set; }
    public int RibbonSpriteId { get; set; }
    public int Trophy { get; set; }
    public int ShipDesignId { get; set; }
    public int SaleId { get; set; }

    /// <summary>The member who speaks aboard a starbase, in its name; otherwise 0.</summary>
    public int SpeakerId { get; set; }

    /// <summary>The type of a sender from the game's staff. The types of other players aren't sent.</summary>
    public UserType UserType { get; set; }
}
