using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Pictures and sounds that the table of files names, translations,
/// films, and what the guide says. Nothing else that lies beside them.
/// </summary>
internal sealed class AssetFiles
{
    public const string Folder = "/assets/";
    private const string Speech = "Speechify/";

    /// <summary>
    /// Paths of the files that are read when somebody asks for them, by their names: a name never becomes a path.
    /// </summary>
    private readonly Dictionary<string, string> files = new(StringComparer.Ordinal);

    /// <summary>
    /// Files as they were when the tables told their lengths, by which games know a whole file. So pictures that change
    /// while others play change nothing for them.
    /// </summary>
    private readonly Dictionary<string, byte[]> told = new(StringComparer.Ordinal);
    private readonly SpeechFiles speech;

    public AssetFiles(string content, IEnumerable<QVFile> named)
    {
        speech = new SpeechFiles(Path.Combine(content, "world", "speech"));
        foreach (var file in named)
            if (Find(content, file.AwsFilename) is { } found)
                told[file.AwsFilename] = File.ReadAllBytes(found.FullName);
        AddAll("translations", "*.xml", "Production/Files/");
        AddAll("films", "*.film", "films/");

        void AddAll(string folder, string kind, string address)
        {
            var path = Path.Combine(content, "world", folder);
            if (Directory.Exists(path))
                foreach (var file in Directory.EnumerateFiles(path, kind))
                    files[address + Path.GetFileName(file)] = file;
        }
    }

    /// <summary>A picture of the world, or a sound, which comes with the game as well.</summary>
    public static FileInfo? Find(string content, string name) =>
        new[] { "world", "builtin" }.Select(folder => new FileInfo(Path.Combine(content, folder, name)))
            .FirstOrDefault(static file => file.Exists);

    /// <summary>Whether a path is for files, and no call.</summary>
    public static bool Has(string path) => path.StartsWith(Folder, StringComparison.Ordinal);

    public Task Send(HttpContext call, string name)
    {
        call.Response.ContentType = "application/octet-stream";
        if (told.TryGetValue(name, out var bytes))
        {
            call.Response.ContentLength = bytes.Length;
            return call.Response.Body.WriteAsync(bytes, 0, bytes.Length);
        }
        var file = name.StartsWith(Speech, StringComparison.Ordinal)
            ? speech.Find(name[Speech.Length..])
            : files.GetValueOrDefault(name);
        if (file == null)
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        call.Response.ContentLength = new FileInfo(file).Length;
        return call.Response.SendFileAsync(file);
    }
}
