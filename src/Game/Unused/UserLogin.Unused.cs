namespace Quorvane.Game;

/// <summary>A player's login through an account elsewhere, with its tokens: it mustn't be in any reply.</summary>
public class UserLogin : QVObject
{
    public int UserLoginId { get; set; }
    public int UserId { get; set; }
    public string PlatformUserId { get; set; } = "";
    public string PlatformUsername { get; set; } = "";
    public PlatformType PlatformType { get; set; }
    public string PlatformToken { get; set; } = "";
    public string PlatformRefreshToken { get; set; } = "";
    public DateTime PlatformTokenExpiryDate { get; set; } = new(2000, 1, 1);
}
