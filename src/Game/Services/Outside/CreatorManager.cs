/*
 * Looks up a creator's code with a web request and tells the caller by a callback whether a member
 * was found. InitializeSDK chooses the key and the address for the environment and should run
 * before the first lookup. GetCreatorByCreatorCode sorts out empty codes, and
 * GetMemberByCodeOrUuid escapes the text, so that a slash in it can't change the path, and sends
 * the request. A readable answer gives true; an error or unreadable JSON gives false.
 */
using System.Globalization;
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Asks the creator programme whether a code belongs to a creator whom players can support.</summary>
public sealed class CreatorManager : SingletonManager<CreatorManager>
{
    internal const string MembersPath = "/v1/manage/members/", SecretHeader = "x-shared-secret";

    /// <summary>Null before <see cref="InitializeSDK"/>.</summary>
    public string? API_KEY { get; private set; }
    /// <summary>
    /// Points to the development service until InitializeSDK has run.
    /// </summary>
    public string CREATOR_API_BASE_URL { get; private set; } = Addresses.Of("DevelopmentCreators") + MembersPath;

    public sealed class CreatorMemberResponse
    {
        public string groupId = "";
        public string groupName = "";
        public string id = "";
        public string name = "";
        public Code[] codes = [];
    }

    public sealed class Code
    {
        public string code = "";
        public bool isPrimary;
        public bool isGenerated;
        public bool isManaged;
    }

    public void InitializeSDK()
    {
        // Key and address depend on the same flag, so that a key is sent only to the service it
        // belongs to.
        var isProduction = Configuration.IsProdEnvironment;
        API_KEY = isProduction ? BuildSettings.Current.CreatorKey : BuildSettings.Current.DevelopmentCreatorKey;
        CREATOR_API_BASE_URL = Addresses.Of(isProduction ? "Creators" : "DevelopmentCreators") + MembersPath;
    }

    public void GetCreatorByCreatorCode(string creatorCode, Action<bool> callback)
    {
        // An empty code would ask for the bare members path, so it is answered at once, without a
        // request and before this method returns.
        if (creatorCode.Length == 0) callback(false);
        else GetMemberByCodeOrUuid(creatorCode, callback);
    }

    /// <summary>The programme knows members by their codes and by an id.</summary>
    public void GetMemberByCodeOrUuid(string memberCodeOrID, Action<bool> callback) =>
        StartCoroutine(ServerRequestCoroutine(
            postForm: null, "CreatorManager:GetMemberByCodeOrUuid",
            CREATOR_API_BASE_URL + Uri.EscapeDataString(memberCodeOrID),
            reply => OnGetMemberError(reply.responseCode, callback),
            reply => OnGetMemberByCodeOrUuid200Response(reply.xmlText, callback), request =>
            {
                request.Headers.Add("accept", "application/json");
                // Before InitializeSDK the key is null and the request goes out without this
                // header.
                if (API_KEY != null) request.Headers.Add(SecretHeader, API_KEY);
            }, useExactURL: true), () => callback(false));

    private static void OnGetMemberByCodeOrUuid200Response(string text, Action<bool> callback)
    {
        // Stays null if the text can't be parsed or is the JSON "null"; both are reported as not
        // found.
        CreatorMemberResponse? member = null;
        try
        {
            member = JsonSerializer.Deserialize<CreatorMemberResponse>(text, Json.Lenient);
        }
        catch (JsonException e)
        {
            Log.Warning($"The creator programme's answer can't be read: {e.Message}");
        }
        if (member != null)
        {
            Log.Info($"Creator Member Found: {member.name}, Group: {member.groupName}");
            foreach (var code in member.codes) Log.Info($"Code: {code.code}, Is Primary: {code.isPrimary}");
        }
        // Called outside the try block, so that a JsonException thrown by the callback isn't
        // mistaken for an unreadable answer.
        callback(member != null);
    }

    /// <summary>Says that there is no such creator. An unknown code is an everyday answer.</summary>
    private static void OnGetMemberError(long code, Action<bool> callback)
    {
        // Every error status ends here alike; the caller learns only false, and the code appears
        // just in the log.
        Log.Warning(string.Create(CultureInfo.InvariantCulture,
            $"Error: Unable to find Creator member. HTTP Status Code: {code}"));
        callback(false);
    }
}
