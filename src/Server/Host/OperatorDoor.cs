using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// The way for an operator's commands to the running server: anybody who may read the world's folder finds its address
/// there, which is new with each start.
/// </summary>
internal sealed class OperatorDoor : IDisposable
{
    /// <param name="Proof">Only the server that wrote the address, and those who have read it, know the proof.</param>
    public sealed record Answer(string Text, bool IsDone, string Proof = "");

    private const int SecretBytes = 16;
    private static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(30);

    private readonly string file;
    private readonly string path = "/" + Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(SecretBytes));

    public OperatorDoor(string folder, string url)
    {
        file = FileIn(folder);
        SafeFile.Write(file, url + path, onlyForOwner: true);
    }

    public bool Matches(string called) =>
        CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes<char>(called), MemoryMarshal.AsBytes<char>(path));

    public async Task Serve(HttpContext call, Func<string[], Task<Answer>> work)
    {
        var command = await JsonSerializer.DeserializeAsync<string[]>(call.Request.Body);
        var answer = await work(command ?? []);
        await JsonSerializer.SerializeAsync(call.Response.Body, answer with { Proof = ProofOf(path) });
    }

    /// <summary>
    /// A failing disk may accept no more changes. That mustn't hide why the server ends, nor keep the world open.
    /// </summary>
    public void Dispose()
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>
    /// Asks the server that has the world open; null if none answers. A killed server leaves its address behind, where
    /// another program may be listening by now and say anything.
    /// </summary>
    public static async Task<Answer?> Ask(string folder, string[] command)
    {
        try
        {
            var address = new Uri(await File.ReadAllTextAsync(FileIn(folder)));
            // The system's proxy knows nothing of this machine's own addresses.
            using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = AnswerTimeout };
            using var reply =
                await http.PostAsync(address, new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(command)));
            var answer = JsonSerializer.Deserialize<Answer>(await reply.Content.ReadAsStreamAsync());
            return answer?.Proof == ProofOf("/" + address.Segments[^1]) ? answer : null;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException or UriFormatException
            or HttpRequestException or OperationCanceledException or JsonException)
        {
            return null;
        }
    }

    private static string FileIn(string folder) => Path.Combine(folder, "operator.word");

    private static string ProofOf(string path) => Secret.Hash(path);
}
