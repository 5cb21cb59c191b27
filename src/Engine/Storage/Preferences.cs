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
    private const string ChecksumKey = "proof";

    /// <summary>
    /// The most letters in one value. Some come from servers, and all are read at each start, whichever server is
    /// played on.
    /// </summary>
    private const int MaxSecretLength = 4096, MaxChoiceLength = 1_000_000;

    /// <summary>Another game needs a few milliseconds to save. A broken one mustn't keep this one waiting.</summary>
    private const int MaxTries = 200, RetryMilliseconds = 10;

    /// <summary>The system's error codes for a disk that nobody can write to.</summary>
    private const int ReadOnlyDisk = 30, ReadOnlyDiskOnWindows = unchecked((int)0x80070013);

    private Dictionary<string, string> values = [];

    /// <summary>What has changed since the last save; null for a value that is gone.</summary>
    private readonly Dictionary<string, string?> changes = [];

    /// <summary>The file and, for secrets, a copy: if one is lost, the other remains.</summary>
    private readonly KeptFile[] files;
    private readonly bool isSecret;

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
                // It counts as damaged until it has been read.
                file.IsDamaged = true;
                file.Text = File.ReadAllText(file.Path);
                if (Read(file.Text) is not { } read) continue;
                file.IsDamaged = false;
                if (values.Count == 0) values = read;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A file that can't be read is never overwritten: it may hold the only key to the player's ship.
            IsUnreadable = values.Count == 0;
            Log.Warning($"The file {name} can't be opened and stays as it is: {e.Message}");
        }
        var damaged = Array.FindAll(files, static file => file.IsDamaged);
        foreach (var file in damaged) Log.Warning($"The file {file.Path} is damaged.");
        IsLost = !IsUnreadable && values.Count == 0 && damaged.Length > 0;
        // Nothing has changed, but a copy that is missing, damaged or older is written again.
        if (isSecret && values.Count > 0) Change(static () => { });
    }

    public static Preferences Current => Shared.Value;

    /// <summary>Keys, tokens and passwords: in a file that only the user can read.</summary>
    public static Preferences Credentials => Secrets.Value;

    public string FilePath { get; }

    /// <summary>The file can't be opened: its values are unknown, and changes aren't saved.</summary>
    public bool IsUnreadable { get; }

    /// <summary>All changes are in the file.</summary>
    public bool IsSaved => changes.Count == 0 && !IsUnreadable;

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

    public void DeleteKey(string key)
    {
        if (values.Remove(key)) changes[key] = null;
    }

    public void DeleteAll()
    {
        foreach (var key in values.Keys) DeleteKey(key);
    }

    public void Save()
    {
        if (changes.Count > 0) Change(static () => { });
    }

    /// <summary>
    /// Changes values and saves them. Two games may play at once, each on its own server: neither overwrites the
    /// other's secrets, and what is decided here about one holds for both.
    /// </summary>
    public void Change(Action change)
    {
        var isShared = isSecret && !IsUnreadable;
        using var turn = isShared ? TakeTurn() : null;
        if (isShared) TakeNewest();
        change();
        if (!IsUnreadable) Write();
    }

    public void Dispose() => Save();

    private void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value) return;
        if (IsTooLong(value))
        {
            Log.Warning($"The value of {key} isn't saved: it has {value.Length} characters.");
            return;
        }
        values[key] = value;
        changes[key] = value;
    }

    private bool IsTooLong(string? value) => value?.Length > (isSecret ? MaxSecretLength : MaxChoiceLength);

    /// <summary>
    /// Waits while another game changes the secrets. Null if nobody can write here, or the wait takes too long.
    /// </summary>
    private FileStream? TakeTurn()
    {
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite };
        // Another user who may open the file could hold it, and keep the game waiting.
        SafeFile.RestrictToOwner(options);
        for (var tries = 1; ; tries++)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
                return SafeFile.OpenExclusive(FilePath + ".lock", options);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                var isReadOnly = e is UnauthorizedAccessException || e.HResult is ReadOnlyDisk or ReadOnlyDiskOnWindows;
                if (isReadOnly || tries == MaxTries) return null;
                Thread.Sleep(RetryMilliseconds);
            }
        }
    }

    /// <summary>Takes over what another game has saved since; what has changed here stays.</summary>
    private void TakeNewest()
    {
        if (files[0].IsDamaged || !File.Exists(FilePath)) return;
        string text;
        try
        {
            text = File.ReadAllText(FilePath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another program is holding the file for a moment. The known values remain.
            return;
        }
        if (text == files[0].Text || Read(text) is not { } newest) return;
        values = newest;
        foreach (var (key, value) in changes)
        {
            if (value == null) values.Remove(key);
            else values[key] = value;
        }
        foreach (var file in files) file.Text = null;
    }

    private void Write()
    {
        try
        {
            var text = Serialize();
            foreach (var file in files.Where(file => file.Text != text))
            {
                if (file.IsDamaged) File.Move(file.Path, file.Path + ".damaged", overwrite: true);
                file.IsDamaged = false;
                SafeFile.Write(file.Path, text, isSecret);
                file.Text = text;
            }
            changes.Clear();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's choices can't be saved: {e.Message}");
        }
    }

    private string Serialize()
    {
        var text = JsonSerializer.Serialize(values);
        if (!isSecret) return text;
        return JsonSerializer.Serialize(new Dictionary<string, string>(values) { [ChecksumKey] = ChecksumOf(text) });
    }

    /// <summary>
    /// The values in a file's text; null if it is damaged. A file without a checksum is from an earlier version, or was
    /// written by hand.
    /// </summary>
    private Dictionary<string, string>? Read(string text)
    {
        try
        {
            if (JsonSerializer.Deserialize<Dictionary<string, string>>(text) is not { } read) return null;
            if (read.Remove(ChecksumKey, out var checksum) && checksum != ChecksumOf(JsonSerializer.Serialize(read)))
                return null;
            // Earlier versions kept values of any length.
            foreach (var (key, value) in read)
            {
                if (IsTooLong(value)) read.Remove(key);
            }
            return read;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string ChecksumOf(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private sealed class KeptFile(string path)
    {
        public string Path { get; } = path;
        public string? Text { get; set; }
        public bool IsDamaged { get; set; }
    }
}
