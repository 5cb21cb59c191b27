/*
 * Answers lookups of a creator by id or code with JSON, from a list that is loaded once and
 * searched for each call.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Stands in for the service that knows whom players can support. Its members lie in the world's files.</summary>
internal sealed class CreatorProgramme(string content)
{
    public const string Folder = CreatorManager.MembersPath;

    private readonly string[] keys = [BuildSettings.Current.CreatorKey, BuildSettings.Current.DevelopmentCreatorKey];
    /// <summary>
    /// Read only at construction, so a changed file counts for new instances alone.
    /// </summary>
    private readonly CreatorManager.CreatorMemberResponse[] members = Read(Path.Combine(content, "world", "creators.json"));

    public Task Send(HttpContext call, string codeOrId)
    {
        var asked = Uri.UnescapeDataString(codeOrId);
        // A missing header gives an empty string, which the length check refuses before any key is
        // compared.
        var isKnownCaller = call.Request.Headers[CreatorManager.SecretHeader].ToString() is { Length: > 0 } key && keys.Contains(key);
        // Ids must match in case, codes needn't: "abc" finds code "ABC", but not id "ABC".
        var member = Array.Find(members, m => m.id == asked || Array.Exists(m.codes, c => c.code.Equals(asked, StringComparison.OrdinalIgnoreCase)));
        // The key decides first: without a known one it's 401, whether or not the member exists.
        call.Response.StatusCode = !isKnownCaller ? StatusCodes.Status401Unauthorized : member == null ? StatusCodes.Status404NotFound : StatusCodes.Status200OK;
        return isKnownCaller && member != null ? call.Response.WriteAsJsonAsync(member, Json.Wire) : Task.CompletedTask;
    }

    private static CreatorManager.CreatorMemberResponse[] Read(string file) =>
        ContentFile.Read(file, static text => JsonSerializer.Deserialize<CreatorManager.CreatorMemberResponse[]>(text, Json.Lenient)!, []);
}
