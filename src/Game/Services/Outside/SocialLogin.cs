namespace Quorvane.Game;

/// <summary>A login to the social network.</summary>
public sealed record SocialLogin(string UserId, string Token, DateTime Expires, IReadOnlyList<string> Permissions);
