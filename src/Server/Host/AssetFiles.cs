using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Pictures and sounds that the table of files names, and the translations. Nothing else that lies beside them.</summary>
internal sealed class AssetFiles
{
    public const string Folder = "/assets/";

    /// <summary>Only what stands here is sent: a name never becomes a path.</summary>
    private readonly Dictionary<string, string> files = new(StringComparer.Ordinal);

    public AssetFiles(string content, IEnumerable<QVFile> named)
    {
        foreach (var file in named)
        {
            // Sounds come with the game as well.
            var path = new[] { "world", "builtin" }.Select(folder => Path.Combine(content, folder, file.AwsFilename)).FirstOrDefault(File.Exists);
            if (path != null) files[file.AwsFilename] = path;
        }
        var translations = Path.Combine(content, "world", "translations");
        if (!Directory.Exists(translations)) return;
        foreach (var file in Directory.EnumerateFiles(translations, "*.xml")) files["Production/Files/" + Path.GetFileName(file)] = file;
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
}
