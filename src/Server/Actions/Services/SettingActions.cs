using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class SettingActions
{
    [Action("/SettingService/GetLatestVersion4", Open = true)]
    public static Reply GetLatestVersion(Ask ask)
    {
        var settings = ask.World.Designs.Settings;
        settings.NewUserCount = ask.World.PlayersBornOn(ask.Now);
        return new Reply("GetLatestSetting") { settings };
    }

    [Action("/LiveOpsService/GetTodayLiveOps2", Open = true)]
    public static Reply GetTodayLiveOps(Ask ask) =>
        new() { ask.World.Designs.Told(Catalogue.Today(ask), ask.Text("languageKey", "en")) };

    [Action("/LiveOpsService/GetCatalogQuantity", Open = true)]
    public static Reply GetCatalogQuantity(Ask ask) =>
        new() { ["LimitedCatalogQuantity"] = Catalogue.Today(ask).LimitedCatalogQuantity };

    /// <summary>Moves the world's clock, on servers that were started for it.</summary>
    [Action("/TestService/MoveClock", Open = true)]
    public static Reply MoveClock(Ask ask)
    {
        if (!ask.Options.Tests) throw new Refusal("This action is unknown.");
        var clock = Clock.Current;
        if (ask.Has("date")) clock.ServerOffset = ask.Date("date") - clock.DeviceUtc;
        clock.ServerOffset += TimeSpan.FromSeconds(ask.Int("seconds", 0));
        return new Reply { ["date"] = clock.Utc.ToString("O", CultureInfo.InvariantCulture) };
    }
}
