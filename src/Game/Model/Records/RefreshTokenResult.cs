/*
 * Holds an OAuth token reply; the property names repeat its snake_case field names.
 */
namespace Quorvane.Game;

public class RefreshTokenResult : QVObject
{
    public string? access_token { get; set; }
    public string? token_type { get; set; }

    /// <summary>Seconds.</summary>
    public double expires_in { get; set; }
}
