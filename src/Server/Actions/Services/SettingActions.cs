/*
 * Answers what a game asks before login: the settings, today's news in the language it names, or
 * English, and how many limited offers are left.
 */
namespace Quorvane.Server;

internal static class SettingActions
{
    [Action("/SettingService/GetLatestVersion4", Open = true)]
    public static Reply GetLatestVersion(Ask ask)
    {
        var settings = ask.World.Designs.Settings;
        // Filled in anew at each call, since the count depends on the day.
        settings.NewUserCount = ask.World.PlayersBornOn(ask.Now);
        return new Reply("GetLatestSetting") { settings };
    }

    [Action("/LiveOpsService/GetTodayLiveOps2", Open = true)]
    public static Reply GetTodayLiveOps(Ask ask) =>
        new() { ask.World.Designs.TranslateNews(Catalog.Today(ask), ask.Text("languageKey", "en")) };

    [Action("/LiveOpsService/GetCatalogQuantity", Open = true)]
    public static Reply GetCatalogQuantity(Ask ask) =>
        new() { ["LimitedCatalogQuantity"] = Catalog.Today(ask).LimitedCatalogQuantity };
}
