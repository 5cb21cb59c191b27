using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What a call sends: its address, its form or its JSON body. The body outweighs the address.</summary>
internal sealed class Fields
{
    private const int ShortestCipher = 16, LongestPacked = 16 * 1024 * 1024;

    private readonly Dictionary<string, string> values = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The body as it came, when it is JSON.</summary>
    public string Json { get; private set; } = "";

    /// <summary>The body as it came, when it is enciphered.</summary>
    public string Enciphered { get; private set; } = "";

    /// <summary>The body, when it came packed. Unpacked it may be a thousand times as large.</summary>
    private byte[] packed = [];

    /// <summary>What was reckoned for this call between two turns.</summary>
    public Dictionary<string, object> Results { get; } = [];

    /// <summary>Why it can't be read.</summary>
    public string? Error { get; private set; }

    public string? this[string name] => values.GetValueOrDefault(name);

    public static async Task<Fields> Read(HttpRequest request)
    {
        var fields = new Fields();
        foreach (var (name, value) in request.Query) fields.values[name] = value.ToString();
        if (HttpMethods.IsGet(request.Method)) return fields;
        try
        {
            if (request.HasFormContentType)
            {
                foreach (var (name, value) in await request.ReadFormAsync()) fields.values[name] = value.ToString();
                return fields;
            }
            if (request.Headers.ContentEncoding == PackedData.Name)
            {
                using var body = new MemoryStream();
                await request.Body.CopyToAsync(body);
                fields.packed = body.ToArray();
                return fields;
            }
            using var reader = new StreamReader(request.Body);
            fields.ReadJson(await reader.ReadToEndAsync());
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or InvalidDataException or BadHttpRequestException or IOException or NotSupportedException)
        {
            fields.Error = "The request can't be read.";
        }
        return fields;
    }

    public static Fields OfJson(string text)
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

    public bool IsPacked => packed.Length > 0;

    /// <summary>The packed body; nothing where that can't be read.</summary>
    public string Unpack()
    {
        try
        {
            return System.Text.Encoding.UTF8.GetString(PackedData.Unpack(packed, LongestPacked));
        }
        catch (InvalidDataException)
        {
            return "";
        }
    }

    private void ReadJson(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        if (text.Length > ShortestCipher && System.Buffers.Text.Base64.IsValid(text))
        {
            Enciphered = text;
            return;
        }
        using var document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException();
        Json = text;
        foreach (var member in document.RootElement.EnumerateObject())
        {
            if (member.Value.ValueKind != JsonValueKind.Null) values[member.Name] = member.Value.ToString();
        }
    }
}
