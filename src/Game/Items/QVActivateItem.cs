namespace Quorvane.Game;

/// <summary>The result of using an item.</summary>
[XmlName("ActivateItem")]
public partial class QVActivateItem : QVObject
{
    /// <summary>The rewards in their usual text form.</summary>
    public string result { get; set; } = "";
    public string success { get; set; } = "";

    /// <summary>The rules that an AI book has taught.</summary>
    public List<QVRoomAction> RoomActions { get; set; } = [];
    public List<QVCharacterAction> CharacterActions { get; set; } = [];
}
