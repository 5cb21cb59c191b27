namespace Quorvane.Game;

/// <summary>The names, texts and pictures of records that stand in for missing ones.</summary>
internal static class Unknown
{
    public const int SpriteId = 8028;

    public static string Name(string kind) => Say("Unknown {0}", kind);

    public static string Description(string kind) =>
        Say("This {0} is currently available. Please check again later.", kind);

    private static string Say(string text, string kind) => text.Filled(kind.Translate());
}
