using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Stands in for the service that knows the creators whom players can support. Its members are in the world's files.
/// </summary>
internal sealed class CreatorProgram(WorldDesigns designs)
{
    public const string Folder = CreatorManager.MembersPath;

    private readonly string[] keys = [BuildSettings.Current.CreatorKey, BuildSettings.Current.DevelopmentCreatorKey];

    public Task Send(HttpContext call, string codeOrId)
    {
        var isKnownCaller = call.Request.Headers[CreatorManager.SecretHeader].ToString() is { Length: > 0 } key
            && keys.Contains(key);
        if (!isKnownCaller)
        {
            call.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return Task.CompletedTask;
        }
        if (designs.CreatorOf(Uri.UnescapeDataString(codeOrId)) is { } member)
            return call.Response.WriteAsJsonAsync(member, Json.Wire);
        call.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
