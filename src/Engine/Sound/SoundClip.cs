namespace Quorvane.Engine;

/// <summary>A sound file that may still be on its way; loaded when it is first played.</summary>
public sealed class SoundClip(string name, Func<byte[]?> read) : IDestroyable
{
    private Task<IDeviceSound?>? loading;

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
        if (loading is { IsCompleted: true }) loading.Result?.Dispose();
        loading = null;
    }

    /// <summary>
    /// The device's sound; null while the file isn't there or is still being read, and for a broken one, which is
    /// reported once.
    /// </summary>
    internal IDeviceSound? Sound()
    {
        if (IsBroken || IsDestroyed) return null;
        loading ??= read() is { } file ? SoundPlayer.Current.Device.Load(file, Name) : null;
        if (loading is not { IsCompleted: true }) return null;
        if (loading.Result == null)
        {
            IsBroken = true;
            Log.Error($"The sound {Name} is broken.");
        }
        return loading.Result;
    }
}
