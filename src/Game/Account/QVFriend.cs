namespace Quorvane.Game;

/// <summary>
/// Another player with whom the player has a relation: a friend, an open request either way, or a blocked player.
/// </summary>
[XmlName("Friend")]
public partial class QVFriend : QVObject
{
    /// <summary>The id of a relation that the server hasn't confirmed yet.</summary>
    public const int UnknownId = -1;

    public int Id { get; set; }
    public int FriendUserId { get; set; }
    public DateTime DateUpdated { get; set; }
    public DateTime LastInteractionDate { get; set; }
    public FriendType FriendType { get; set; }
    public int FriendTrophy { get; set; }
    public string Name { get; set; } = "";
    public int UnreadMessages { get; set; }

    /// <summary>The face that others see.</summary>
    public int UserSpriteId { get; set; }

    public string ShownName => QVUser.NameOf(Name);
    public SpriteDesign? Face => Designs.Find<SpriteDesign>(UserSpriteId) ?? QVUser.HeadOf(FriendUserId);
}
