namespace Quorvane.Engine;

/// <summary>Where this session keeps its files on the device.</summary>
public static class DataFolder
{
    private static readonly SessionValue<string> Shared = new(static () =>
        // Without the option a missing folder has an empty name, and the world would end up wherever the game was
        // started.
        System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), "Quorvane"));

    public static string Path
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }
}
