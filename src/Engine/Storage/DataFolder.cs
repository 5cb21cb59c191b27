namespace Quorvane.Engine;

/// <summary>Where this session keeps its files on the device.</summary>
public static class DataFolder
{
    private static readonly SessionValue<string> Shared = new(static () =>
        System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Quorvane"));

    public static string Path
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }
}
