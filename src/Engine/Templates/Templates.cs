namespace Quorvane.Engine;

/// <summary>The session's templates, found by path ("MenuPrefabs/NewsPanel").</summary>
public sealed class Templates
{
    private static readonly SessionValue<Templates> Shared = new(() => new Templates());

    private readonly Dictionary<string, Template> known = [];

    public static Templates Current => Shared.Value;

    /// <summary>None when there is no such template.</summary>
    public Template? Find(string path) => known.GetValueOrDefault(path);
}
