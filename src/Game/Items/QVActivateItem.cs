namespace Quorvane.Game;

/// <summary>What using an item has brought.</summary>
[XmlName("ActivateItem")]
public partial class QVActivateItem : QVObject
{
    /// <summary>Rewards, in the usual text.</summary>
    public string result { get; set; } = "";
    public string success { get; set; } = "";

    /// <summary>The rules that an AI book has taught.</summary>
    public List<QVRoomAction> RoomActions { get; set; } = [];
    public List<QVCharacterAction> CharacterActions { get; set; } = [];
}
