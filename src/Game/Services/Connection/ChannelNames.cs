using System.Globalization;

namespace Quorvane.Game;

/// <summary>The channels on which the server pushes. Games join them by these names.</summary>
public static class ChannelNames
{
    public const string Global = "public-global", OfLanguage = "public-", Market = "market", Task = "task",
        Catalog = "catalog";

    /// <summary>Everybody who plays hears it.</summary>
    public const string All = "system";

    public const string OfPlayer = "private-user-", OfFleet = "alliance-", OfBattle = "battle-";

    public static string Player(int id) => OfPlayer + Text(id);

    /// <summary>Members hear it, also aboard the starbase; candidates don't.</summary>
    public static string Fleet(int id) => OfFleet + Text(id);

    public static string Battle(int id) => OfBattle + Text(id);

    private static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);
}
