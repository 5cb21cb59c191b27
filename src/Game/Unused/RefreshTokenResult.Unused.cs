namespace Quorvane.Game;

public class RefreshTokenResult : QVObject
{
    public string? access_token { get; set; }
    public string? token_type { get; set; }

    /// <summary>The seconds until the token expires.</summary>
    public double expires_in { get; set; }
}
