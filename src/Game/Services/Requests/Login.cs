using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The token by which the server knows this login.</summary>
public static partial class Login
{
    [PerSession(Start = "")] public static partial string AccessToken { get; set; }
}
