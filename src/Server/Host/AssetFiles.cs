using Microsoft.AspNetCore.Http;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Sends translations, films, the guide's speech, and the pictures and sounds that the table of files names, but no
/// other file: worlds are passed on, and a name or a link in one could give guests any of the host's files.
/// </summary>
internal sealed class AssetFiles
{
    public const string Folder = "/assets/";
    private const string Speech = "Speechify/";

    /// <summary>
    /// The kinds that games can read. The gift codes are beside them, and somebody else's table could name those.
    /// </summary>
    private static readonly string[] Kinds = [".png", ".jpg", ".jpeg", ".ogg", ".mp3", ".wav"];

    /// <summary>
    /// Paths of the files that are read when somebody asks for them, by their names: a name never becomes a path.
    /// </summary>
    private readonly Dictionary<string, string> files = new(StringComparer.Ordinal);

    /// <summary>
    /// Files as they were when the tables gave their lengths, by which games recognise a whole file. So pictures that
    /// change while others play change nothing for them.
    /// </summary>
    private readonly Dictionary<string, byte[]> listed = new(StringComparer.Ordinal);
    private readonly SpeechFiles speech;

    public AssetFiles(string content, IEnumerable<QVFile> named)
    {
        speech = new SpeechFiles(FilesOf("speech", "*.ogg"));
        foreach (var file in named)
            if (Find(content, file.AwsFilename) is { } found)
                listed[file.AwsFilename] = File.ReadAllBytes(found.FullName);
        AddAll("translations", "*.xml", "Production/Files/");
        AddAll("films", "*.film", "films/");

        void AddAll(string folder, string kind, string address)
        {
            foreach (var file in FilesOf(folder, kind)) files[address + Path.GetFileName(file)] = file;
        }

        IEnumerable<string> FilesOf(string folder, string kind)
        {
            var world = Path.Combine(content, "world");
            return Directory.Exists(Path.Combine(world, folder))
                ? Directory.EnumerateFiles(Path.Combine(world, folder), kind)
                    .Where(file => FileIn(world, Path.GetRelativePath(world, file)) != null)
                : [];
        }
    }

    /// <summary>A picture of the world, or a sound, which comes with the game as well.</summary>
    public static FileInfo? Find(string content, string name) =>
        Kinds.Contains(Path.GetExtension(name), StringComparer.OrdinalIgnoreCase)
            ? FileIn(Path.Combine(content, "world"), name) ?? FileIn(Path.Combine(content, "builtin"), name)
            : null;

    /// <summary>A file below a folder; null if its name or a link on the way leads elsewhere.</summary>
    private static FileInfo? FileIn(string folder, string name)
    {
        if (SafeFile.Inside(folder, name) is not { } path) return null;
        var (file, root) = (new FileInfo(path), Path.GetFullPath(folder));
        if (!file.Exists || file.LinkTarget != null) return null;
        for (var above = file.Directory!; above.FullName != root; above = above.Parent!)
        {
            if (above.LinkTarget != null) return null;
        }
        return file;
    }

    /// <summary>Whether a path is for files, not for a call.</summary>
    public static bool Has(string path) => path.StartsWith(Folder, StringComparison.Ordinal);

    public Task Send(HttpContext call, string name)
    {
        call.Response.ContentType = "application/octet-stream";
        if (listed.TryGetValue(name, out var bytes))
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
