using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Quorvane.Engine;

/// <summary>
/// The player's choices on this device: whole numbers, numbers and texts by key. Saved when asked and when the session
/// ends. A second store, which only its owner can read, holds credentials.
/// </summary>
public sealed class Preferences : IDisposable
{
    private static readonly SessionValue<Preferences> Shared =
        new(static () => Session.Current.Own(new Preferences("preferences.json", isSecret: false)));
    private static readonly SessionValue<Preferences> Secrets =
        new(static () => Session.Current.Own(new Preferences("credentials.json", isSecret: true)));

    /// <summary>The key of the checksum that shows whether the secrets are damaged.</summary>
    private const string Proof = "proof";

    private readonly Dictionary<string, string> values = [];

    /// <summary>The file and, for secrets, a copy: if one is lost, the other remains.</summary>
    private readonly KeptFile[] files;
    private readonly bool isSecret;
    private bool isChanged;

    private Preferences(string name, bool isSecret)
    {
        this.isSecret = isSecret;
        FilePath = Path.Combine(DataFolder.Path, name);
        files = isSecret ? [new(FilePath), new(FilePath + ".copy")] : [new(FilePath)];
        try
        {
            foreach (var file in files)
            {
                if (!File.Exists(file.Path)) continue;
                // It counts as damaged until it could be read.
                file.IsDamaged = true;
                file.Text = File.ReadAllText(file.Path);
                if (Read(file.Text) is not { } read) continue;
                file.IsDamaged = false;
                if (values.Count == 0) values = read;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A file that can't be read is never written over: it may hold the only key to the player's ship.
            IsShut = values.Count == 0;
            Log.Warning($"The file {name} can't be opened, it stays as it is: {e.Message}");
        }
        var damaged = Array.FindAll(files, static file => file.IsDamaged);
        foreach (var file in damaged) Log.Warning($"The file {file.Path} is damaged.");
        IsLost = !IsShut && values.Count == 0 && damaged.Length > 0;
        // Nothing has changed, but a copy that is missing, damaged or older is written anew.
        isChanged = isSecret && values.Count > 0;
        Save();
    }

    public static Preferences Current => Shared.Value;

    /// <summary>Keys, tokens and passwords: in a file that only the user can read.</summary>
    public static Preferences Credentials => Secrets.Value;

    public string FilePath { get; }

    /// <summary>The file can't be opened: its values are unknown, and changes aren't saved.</summary>
    public bool IsShut { get; }

    /// <summary>All changes are in the file.</summary>
    public bool IsSaved => !isChanged && !IsShut;

    /// <summary>The values are lost: the file is damaged, and so is its copy, if it has one.</summary>
    public bool IsLost { get; }

    public IEnumerable<string> Keys => values.Keys;

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public string GetString(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
    public void SetFloat(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));
    public void SetString(string key, string? value) => Set(key, value ?? "");

    public bool HasKey(string key) => values.ContainsKey(key);

    public void DeleteKey(string key) => isChanged |= values.Remove(key);

    public void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    public void Save()
    {
        if (!isChanged || IsShut) return;
        try
        {
            var text = Write();
            foreach (var file in files.Where(file => file.Text != text))
            {
                if (file.IsDamaged) File.Move(file.Path, file.Path + ".damaged", overwrite: true);
                file.IsDamaged = false;
                SafeFile.Write(file.Path, text, isSecret);
                file.Text = text;
            }
            isChanged = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's choices can't be saved: {e.Message}");
        }
    }

    public void Dispose() => Save();

    private void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value) return;
        values[key] = value;
        isChanged = true;
    }

    private string Write()
    {
        var text = JsonSerializer.Serialize(values);
        if (!isSecret) return text;
        return JsonSerializer.Serialize(new Dictionary<string, string>(values) { [Proof] = ProofOf(text) });
    }

    /// <summary>
    /// The values in a file's text; none if it is damaged. A file without a checksum is from an earlier version, or was
    /// written by hand.
    /// </summary>
    private static Dictionary<string, string>? Read(string text)
    {
        try
        {
            var read = JsonSerializer.Deserialize<Dictionary<string, string>>(text);
            if (read == null || !read.Remove(Proof, out var proof)) return read;
            return proof == ProofOf(JsonSerializer.Serialize(read)) ? read : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string ProofOf(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private sealed class KeptFile(string path)
    {
        public string Path { get; } = path;
        public string? Text { get; set; }
        public bool IsDamaged { get; set; }
    }
}
