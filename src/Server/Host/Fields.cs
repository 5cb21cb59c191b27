using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The fields of a call: its address, its form or its JSON body. The body takes precedence over the address.
/// </summary>
internal sealed class Fields
{
    private const int MinCipherLength = 16, MaxUnpackedSize = 4 * 1024 * 1024, MaxValues = 1000,
        MaxInMemory = 16 * 1024;

    /// <summary>The most bytes of a form. Only the report of a battle is longer.</summary>
    public const int MaxFormSize = 64 * 1024;

    private readonly Dictionary<string, string> values = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The body as it came, when it is JSON.</summary>
    public string Json { get; private set; } = "";

    /// <summary>The body as it came, when it is encrypted.</summary>
    private string encrypted = "";

    /// <summary>
    /// The body, when it is long or packed: on the disk until an action asks for it, so that it fills no memory.
    /// </summary>
    private Stream? report;
    private bool isPacked;

    /// <summary>Results of slow work for this call, done between two turns.</summary>
    public Dictionary<string, object> Results { get; } = [];

    /// <summary>
    /// The first language with texts among those that a browser names in order of preference. The game names its own
    /// with each call.
    /// </summary>
    public string? ReadersLanguage { get; private init; }

    /// <summary>The reason why the call can't be read.</summary>
    public string? Error { get; private set; }

    public string? this[string name] => values.GetValueOrDefault(name);

    public static async Task<Fields> Read(HttpRequest request)
    {
        var fields = new Fields
        {
            ReadersLanguage = request.GetTypedHeaders().AcceptLanguage
                .Select(static known => Languages.KeyOf(known.Value.ToString()))
                .FirstOrDefault(LocalizationManager.HasTextsIn),
        };
        foreach (var (name, value) in request.Query) fields.values[name] = value.ToString();
        if (HttpMethods.IsGet(request.Method)) return fields;
        try
        {
            fields.isPacked = request.Headers.ContentEncoding == PackedData.Name;
            if (fields.isPacked || request.ContentLength is null or > MaxInMemory)
            {
                // A body that comes slowly, or never ends, fills the disk and not memory.
                request.EnableBuffering(MaxInMemory);
                await request.Body.DrainAsync(request.HttpContext.RequestAborted);
                request.Body.Position = 0;
                // The stated length may be missing.
                if (fields.isPacked || request.Body.Length > MaxFormSize)
                {
                    fields.report = request.Body;
                    return fields;
                }
            }
            if (request.HasFormContentType)
            {
                foreach (var (name, value) in await request.ReadFormAsync()) fields.values[name] = value.ToString();
                return fields;
            }
            using var reader = new StreamReader(request.Body);
            fields.ReadJson(await reader.ReadToEndAsync());
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or InvalidDataException
            or BadHttpRequestException or IOException or NotSupportedException)
        {
            fields.Error = "The request can't be read.";
        }
        return fields;
    }

    public static Fields ParseJson(string text)
    {
        var fields = new Fields();
        try
        {
            fields.ReadJson(text);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            fields.Error = "The request can't be read.";
        }
        return fields;
    }

    /// <summary>
    /// The report of a battle, which comes encrypted or packed. Unpacked it may be a thousand times as large.
    /// </summary>
    public T Report<T>() where T : class, new()
    {
        if (report == null) return EncryptedJson.Read<T>(encrypted);
        report.Position = 0;
        if (!isPacked) return EncryptedJson.Read<T>(report);
        using var body = new MemoryStream();
        report.CopyTo(body);
        return Jsonable.FromJson<T>(
            Encoding.UTF8.GetString(PackedData.Unpack(body.ToArray(), MaxUnpackedSize)).DecodeFromBase64String());
    }

    private void ReadJson(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        if (text.Length > MinCipherLength && System.Buffers.Text.Base64.IsValid(text))
        {
            encrypted = text;
            return;
        }
        using var document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException();
        if (document.RootElement.GetPropertyCount() > MaxValues) throw new JsonException();
        Json = text;
        foreach (var member in document.RootElement.EnumerateObject())
        {
            if (member.Value.ValueKind != JsonValueKind.Null) values[member.Name] = member.Value.ToString();
        }
    }
}
