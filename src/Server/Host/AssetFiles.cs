using Microsoft.AspNetCore.Http;

namespace Quorvane.Server;

/// <summary>Pictures, sounds and translations, by the names that the table of files gives them.</summary>
internal sealed class AssetFiles
{
    public const string Folder = "/assets/";

    /// <summary>Only what stands here is sent: a name never becomes a path.</summary>
    private readonly Dictionary<string, string> files = new(StringComparer.Ordinal);

    public AssetFiles(string content)
    {
        Add(Path.Combine(content, "builtin"), "*", static (name, _) => name);
        Add(Path.Combine(content, "world"), "*", static (name, _) => name);
        Add(Path.Combine(content, "world", "translations"), "*.xml", static (name, _) => "Production/Files/" + name);
    }

    public Task Send(HttpContext call, string name)
    {
        if (!files.TryGetValue(name, out var file))
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        call.Response.ContentLength = new FileInfo(file).Length;
        call.Response.ContentType = "application/octet-stream";
        return call.Response.SendFileAsync(file);
    }

    private void Add(string folder, string pattern, Func<string, string, string> nameOf)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories))
        {
            files[nameOf(Path.GetFileName(file), file)] = file;
            files[Path.GetRelativePath(folder, file).Replace('\\', '/')] = file;
        }
    }
}
