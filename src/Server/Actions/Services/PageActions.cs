using System.Globalization;
using System.Net;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Pages that players open in their browser.</summary>
internal static class PageActions
{
    [Action("/Account/ForgotPassword", Open = true)]
    public static Reply ForgotPassword(Ask ask) => Page("Forgot your password?", Players.ProofOfOwner(ask) is { } folder
        ? $"Your ship is kept on this computer. Make an empty folder named \"{Path.GetFileName(folder)}\" in {Path.GetDirectoryName(folder)}, and log in with your e-mail address and a new password. From then on that one counts."
        : $"This server sends no letters. Log in on a device that knows you already, or ask whoever runs this server{AddressOfOperator(ask)}.");

    /// <summary>Only the operator can help, so the address that comes with the game would lead nowhere.</summary>
    private static string AddressOfOperator(Ask ask) =>
        ask.World.Designs.Settings.SupportEmailString.Trim() is { Length: > 0 } address ? ": " + address : "";

    /// <summary>
    /// Earlier versions that are too old for this server lead here when they know no page with new ones. Later ones
    /// say it themselves.
    /// </summary>
    [Action("/", Open = true)]
    public static Reply NewVersion(Ask ask) => Page("There is a new version of Quorvane",
        $"Ask whoever gave you the game, or runs this server, for version {ask.World.Designs.Settings.MinimumVersion} or above. Your ship is kept here meanwhile.");

    [Action("/eula", Open = true)]
    public static Reply Terms(Ask ask) => Page("Terms of the practice store",
        "Membership lasts thirty days, the first one a week longer. It never renews itself and nobody is ever charged, whatever the panel in the game says of other stores.");

    [Action("/privacypolicy", Open = true)]
    public static Reply Privacy(Ask ask) => Page("Privacy",
        "What you own, write and order in the game, and your e-mail address if you register, is kept on this server until you delete your account. Old talk goes earlier.",
        "Players read what you say to them or to all. Whoever runs this server can read everything but your password, and may keep copies. The game tells nobody else.",
        "\"Delete Account\" in the settings deletes it. Others keep your name, your ship and crew in their battles, what you have announced to your fleet, and reports about you. Copies stay until whoever runs this server deletes them.");

    [Action("/skins/guide", Open = true)]
    public static Reply SkinGuide(Ask ask) => Page("Skins by captains",
        "A skin is a picture of a room or a sticker, as large as the original. Draw it, put it into the world's sprites, and add a line to its tables of skins and skin sets with your name. Whoever runs the server decides what is sold.");

    [Action("/skins/detail", Open = true)]
    public static Reply SkinSet(Ask ask)
    {
        var id = ask.Int("id");
        if (id < 1 || Designs.All<SkinSet>().FirstOrDefault(set => set.SkinSetMetadata?.OriginalUGCSkinSetId == id)
                is not { } set)
            return Page("Skins by captains", "Nobody has made this one yet.");
        var maker = set.SkinSetMetadata!;
        var sold = ask.World.Find<SkinSet>(World.Shared, set.SkinSetId)?.PurchaseCount ?? 0;
        var skins = Designs.All<Skin>().Where(skin => skin.SkinSetId == set.SkinSetId).ToList();
        return Page(set.SkinSetName ?? "", set.Sprite ?? skins.FirstOrDefault()?.Sprite, set.SkinSetDescription ?? "",
            string.Create(CultureInfo.InvariantCulture,
                $"Made by {maker.CreatorUserName} on {maker.CreationDate:d MMMM yyyy}, for: {string.Join(", ", skins.Select(static skin => skin.RoomDesign?.RoomName ?? "the hull").Distinct())}."),
            $"{(set.Cost.Count > 0 ? QVResourceGroup.Listed(set.Cost) : "Free")}. Bought so far: {sold}.");
    }

    [Action("/Home/Draws", Open = true)]
    public static Reply DrawRates(Ask ask) => Page("Who comes when you recruit",
    [
        .. Designs.All<DrawDesign>().Where(static draw => (draw.VisibilityFlags & VisibilityFlags.AlwaysHide) == 0)
            .OrderBy(static draw => draw.OrderIndex)
            .Select(static draw =>
                $"{draw.DrawName}: {Rates(draw, shipLevel: 1)}. With the largest ship: {Rates(draw, shipLevel: int.MaxValue)}.{Luck(draw)}"),
        "The first numbers are those of a first ship. To a larger one more people come."
    ]);

    private static string Rates(DrawDesign draw, int shipLevel) =>
        string.Join(", ", Recruits.RatesOf(draw, shipLevel)
            .Select(static kind => string.Create(CultureInfo.InvariantCulture, $"{kind.Rarity} {kind.Chance:0.0%}")));

    /// <summary>The rates are those of a first draw. Each that brings no hero makes the next one better.</summary>
    private static string Luck(DrawDesign draw) =>
        (draw.BonusIncrease > 0
            ? $" Each time that no hero comes adds {draw.BonusIncrease}% to the chance of one, wherever heroes come."
            : "")
        + (draw.GuaranteedHeroicDraws > 0
            ? $" At the latest the {draw.GuaranteedHeroicDraws}th in a row is a hero."
            : "");

    [Action("/help/scratch-odds", Open = true)]
    public static Reply ScratchOdds(Ask ask) => Page("What is under the foil",
    [
        .. Designs.All<ItemDesign>().Where(static design => design.ItemSubType == ItemSubType.Scratchy)
            .Select(static design =>
                $"{design.ItemDesignName}: {string.Join(", ", design.Content.Select(static prize => $"{prize.Written} {prize.GetRewardName()}"))}."),
        "Each is as likely as the others."
    ]);

    private static Reply Page(string title, params string[] paragraphs) => Page(title, picture: null, paragraphs);

    private static Reply Page(string title, SpriteDesign? picture, params string[] paragraphs) => new()
    {
        Whole = $"""
            <!doctype html>
            <html lang="en"><head><meta charset="utf-8"><title>{WebUtility.HtmlEncode(title)}</title></head>
            <body style="font: 18px sans-serif; max-width: 32em; margin: 4em auto; background: #0b1220; color: #dbe7f5">
            <h1>{WebUtility.HtmlEncode(title)}</h1>{PictureOf(picture)}{string.Concat(paragraphs.Select(static text => $"<p>{WebUtility.HtmlEncode(text)}</p>"))}</body></html>
            """,
    };

    /// <summary>
    /// A sprite for a page: its part of the sheet, four times as
    /// large. Friends find the sheet, as the page, below their word.
    /// </summary>
    private static string PictureOf(SpriteDesign? sprite) =>
        sprite?.ImageQvFile is not { } sheet ? "" : string.Create(CultureInfo.InvariantCulture,
            $"""<div style="zoom: 4; width: {sprite.Width}px; height: {sprite.Height}px; background: url('..{AssetFiles.Folder}{WebUtility.HtmlEncode(sheet.AwsFilename)}') -{sprite.X}px -{sprite.Y}px; image-rendering: pixelated"></div>""");
}
