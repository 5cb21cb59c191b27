namespace Quorvane.Engine;

/// <summary>A sound file that may still be on its way; loaded when it is first played.</summary>
public sealed class SoundClip(string name, Func<byte[]?> read) : IDestroyable
{
    private Task<IDeviceSound?>? loading;
    private IDeviceSound? loaded;

    public string Name { get; } = name;

    /// <summary>Unloaded for good.</summary>
    public bool IsDestroyed { get; private set; }

    public bool IsBroken { get; private set; }
    public double Length => Sound()?.Length ?? 0;

    /// <summary>Loads the sound, if its file is there, so that it can be played at once.</summary>
    public void Load() => Sound();

    public void Unload()
    {
        IsDestroyed = true;
        loaded?.Dispose();
        loaded = null;
    }

    /// <summary>
    /// The device's sound; none while the file isn't there, and for a broken one, which is told once.
    /// </summary>
    internal IDeviceSound? Sound()
    {
        if (loaded != null || IsBroken || IsDestroyed) return loaded;
        loading ??= read() is { } file ? SoundPlayer.Current.Device.Load(file, Name) : null;
        if (loading is not { IsCompleted: true }) return null;
        loaded = loading.Result;
        if (loaded == null)
        {
            IsBroken = true;
            Log.Error($"The sound {Name} is broken.");
        }
        return loaded;
    }
}
