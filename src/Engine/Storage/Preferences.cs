using System.Globalization;
using System.Text.Json;

namespace Quorvane.Engine;

/// <summary>
/// The player's choices on this device: whole numbers, numbers and texts by key. Saved when asked and when the session
/// ends. A second store, which only its owner can read, holds credentials.
/// </summary>
public sealed class Preferences : IDisposable
{
    private static readonly SessionValue<Preferences> Shared = new(static () => Session.Current.Own(new Preferences("preferences.json", false)));
    private static readonly SessionValue<Preferences> Secrets = new(static () => Session.Current.Own(new Preferences("credentials.json", true)));

    private readonly bool isSecret;
    private readonly Dictionary<string, string> values = [];
    private bool isChanged;

    private Preferences(string name, bool isSecret)
    {
        this.isSecret = isSecret;
        FilePath = Path.Combine(DataFolder.Path, name);
        if (!File.Exists(FilePath)) return;
        try
        {
            values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(FilePath)) ?? [];
        }
        catch (JsonException e)
        {
            Log.Warning($"The file {name} can't be read, its values start anew: {e.Message}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // What it holds may be the only key to the player's ship.
            IsShut = true;
            Log.Warning($"The file {name} can't be opened, it stays as it is: {e.Message}");
        }
    }

    public static Preferences Current => Shared.Value;

    /// <summary>Keys, tokens and passwords: in a file that only the user can read.</summary>
    public static Preferences Credentials => Secrets.Value;

    public string FilePath { get; }

    /// <summary>Something else holds the file: nothing of it is known, and nothing is kept.</summary>
    public bool IsShut { get; }

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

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
            SafeFile.Write(FilePath, JsonSerializer.Serialize(values), isSecret);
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
}
