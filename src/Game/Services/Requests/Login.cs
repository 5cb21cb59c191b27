using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the server knows this login by.</summary>
public static partial class Login
{
    [PerSession(Start = "")] public static partial string AccessToken { get; set; }
}
