using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A skin set that a player owns.</summary>
public class UserSkin : QVObject
{
    public int UserSkinId { get; set; }
    public int UserId { get; set; }
    public int SkinSetId { get; set; }
    public DateTime DateUpdated { get; set; } = Clock.Current.DeviceUtc;
}
