/*
 * Builds the web pages about passwords, versions, terms, skins and odds. Each action collects a
 * title and paragraphs and passes them to Page, which translates and encodes them and returns the
 * finished HTML as the whole reply. Sentences with values are filled in through ask.Translated
 * beforehand, piece by piece, so that names and units are translated as well. Numbers and dates
 * follow the culture of the reader's language, and lists are joined by Listed.
 */
using System.Globalization;
using System.Net;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Pages that players open in their browser.</summary>
internal static class PageActions
{
    /// <summary>
    /// Chooses among three answers. If ProofOfOwner names a folder, the page splits that path into
    /// the folder's name and the place to make it in. Otherwise it shows the support address from
    /// the settings, and if that is blank after trimming, a sentence without an address.
    /// </summary>
    [Action("/Account/ForgotPassword", Open = true)]
    public static Reply ForgotPassword(Ask ask) => Page(ask, "Forgot your password?",
        Players.ProofOfOwner(ask) is { } folder ? ask.Translated(
            "Your ship is kept on this computer. Make an empty folder named \"{0}\" in {1}, and log in with your e-mail address and a new password. From then on, that is your password.",
            Path.GetFileName(folder), Path.GetDirectoryName(folder))
        // Only the operator can help, so the address that comes with the game would lead nowhere.
        : ask.World.Designs.Settings.SupportEmailString.Trim() is { Length: > 0 } address
            ? ask.Translated(
                "This server sends no e-mail. Log in on a device that already knows you, or ask whoever runs this server: {0}.",
                address)
            : "This server sends no e-mail. Log in on a device that already knows you, or ask whoever runs this server.");

    /// <summary>
    /// Games that are too old for this server lead here if they know no page with newer ones. Later versions say so
    /// themselves.
    /// </summary>
    [Action("/", Open = true)]
    public static Reply NewVersion(Ask ask) => Page(ask, "There is a new version of Quorvane", ask.Translated(
        "Ask whoever gave you the game, or runs this server, for version {0} or above. Your ship will be kept here in the meantime.",
        ask.World.Designs.Settings.MinimumVersion));

    /// <summary>
    /// The English sentence is itself what Page hands to ask.Translated, so rewording it here also
    /// changes the text that is looked up. The same goes for the other fixed paragraphs and titles.
    /// </summary>
    [Action("/eula", Open = true)]
    public static Reply Terms(Ask ask) => Page(ask, "Terms of the practice store",
        "Membership lasts thirty days, and your first one lasts a week longer. It never renews itself, and nobody is ever charged, whatever the panel in the game says about other stores.");

    /// <summary>
    /// Each paragraph is translated by itself and becomes its own block on the page.
    /// </summary>
    [Action("/privacypolicy", Open = true)]
    public static Reply Privacy(Ask ask) => Page(ask, "Privacy",
        "This server keeps what you own, write and buy in the game, and your e-mail address if you register, until you delete your account. Old chat is deleted sooner.",
        "Players can read what you say to them or to everybody. Whoever runs this server can read everything but your password, and may keep copies. The game shares nothing with anybody else.",
        "\"Delete Account\" in the settings deletes all of this, except what others keep: your name, your ship and crew in their battles, what you have written for your fleet, and reports about you. Copies stay until whoever runs this server deletes them.");

    [Action("/skins/guide", Open = true)]
    public static Reply SkinGuide(Ask ask) => Page(ask, "Skins by captains",
        "A skin is a picture of a room or a sticker, as large as the original. Draw it, put it into the world's sprites, and add a line with your name to its tables of skins and skin sets. Whoever runs the server decides what is sold.");

    [Action("/skins/detail", Open = true)]
    public static Reply SkinSet(Ask ask)
    {
        var id = ask.Int("id");
        // The id in the address is the one in the set's metadata, not its SkinSetId. Ids below 1
        // are turned away before the search, so sets that carry 0 there can't be found by it.
        if (id < 1 || Designs.All<SkinSet>().FirstOrDefault(set => set.SkinSetMetadata?.OriginalUGCSkinSetId == id)
                is not { } set)
            return Page(ask, "Skins by captains", "Nobody has made this one yet.");
        // Can't be null here: the match above needed an id from the metadata.
        var maker = set.SkinSetMetadata!;
        // The number sold is kept in the world's shared record of the set, apart from its design.
        // A set without such a record shows 0.
        var sold = ask.World.Find<SkinSet>(World.Shared, set.SkinSetId)?.PurchaseCount ?? 0;
        // These skins serve twice: the first lends its sprite if the set has none, and their rooms
        // are listed below. Skins without a room design count as "Hull", and Distinct names a room
        // once even if several skins are for it.
        var skins = Designs.All<Skin>().Where(skin => skin.SkinSetId == set.SkinSetId).ToList();
        return Page(ask, set.SkinSetName ?? "", set.Sprite ?? skins.FirstOrDefault()?.Sprite,
            set.SkinSetDescription ?? "",
            ask.Translated("Made by {0} on {1}, for: {2}.", maker.CreatorUserName,
                maker.CreationDate.ToDateTextIn(Culture(ask)),
                Listed(ask, skins.Select(skin => ask.Translated(skin.RoomDesign?.RoomName ?? "Hull")).Distinct())),
            set.Cost.Count > 0 ? Listed(ask, set.Cost.Select(price => Counted(ask, price))) : "Free",
            ask.Translated("Bought so far: {0}", sold));
    }

    /// <summary>
    /// Leaves out draws whose flags include AlwaysHide, and shows the others by their OrderIndex.
    /// Each gives one to three paragraphs, and the note on ship levels closes the page.
    /// </summary>
    [Action("/Home/Draws", Open = true)]
    public static Reply DrawRates(Ask ask) => Page(ask, "Recruitment odds",
    [
        .. Designs.All<DrawDesign>().Where(static draw => (draw.VisibilityFlags & VisibilityFlags.AlwaysHide) == 0)
            .OrderBy(static draw => draw.OrderIndex).SelectMany(draw => About(ask, draw)),
        "The first figures are for a level 1 ship. Larger ships attract more kinds of crew."
    ]);

    /// <summary>The rates are for a first draw. Each that brings no hero makes the next one better.</summary>
    private static IEnumerable<string> About(Ask ask, DrawDesign draw)
    {
        // Rates are worked out twice, for the lowest level and for int.MaxValue, which no level
        // limit can exceed, so the second figure covers whatever a ship's level can open up.
        yield return ask.Translated("{0}: {1}. With the largest ship: {2}.", ask.Translated(draw.DrawName),
            Rates(ask, draw, shipLevel: 1), Rates(ask, draw, shipLevel: int.MaxValue));
        // A draw without an increase gets no sentence about it. The value is printed as it stands,
        // so 2 reads "2%", unlike the chances in Rates, which are fractions.
        if (draw.BonusIncrease > 0)
            yield return ask.Translated(
                "Each draw without a hero raises the chance of a hero by {0}%, wherever heroes can be drawn.",
                    draw.BonusIncrease);
        // Zero means that there is no guarantee to announce.
        if (draw.GuaranteedHeroicDraws > 0)
            yield return ask.Translated("Out of {0} draws in a row, at least one brings a hero.",
                draw.GuaranteedHeroicDraws);
    }

    /// <summary>
    /// The percent format multiplies by 100 and rounds to one decimal: a chance of 0.025 reads
    /// "2.5%" in English, and with a comma where the reader's culture writes one.
    /// </summary>
    private static string Rates(Ask ask, DrawDesign draw, int shipLevel) =>
        Listed(ask, Recruits.RatesOf(draw, shipLevel)
            .Select(kind => $"{ask.Translated($"{kind.Rarity}")} {kind.Chance.ToString("0.0%", Culture(ask))}"));

    /// <summary>
    /// Gives each scratch item one paragraph with its possible prizes, taken straight from the
    /// design's content. The closing sentence about equal chances applies to these lists as they
    /// stand, so it must change if prizes are ever weighted.
    /// </summary>
    [Action("/help/scratch-odds", Open = true)]
    public static Reply ScratchOdds(Ask ask) => Page(ask, "What is under the foil",
    [
        .. Designs.All<ItemDesign>().Where(static design => design.ItemSubType == ItemSubType.Scratchy)
            .Select(design => ask.Translated("{0}: {1}", ask.Translated(design.ItemDesignName),
                Listed(ask, design.Content.Select(prize => Counted(ask, prize))))),
        "All prizes are equally likely."
    ]);

    private static CultureInfo Culture(Ask ask) => LocalizationManager.CultureOf(ask.Language);

    /// <summary>
    /// The separator is translated too, since not all languages part a list with the same comma.
    /// </summary>
    private static string Listed(Ask ask, IEnumerable<string> names) => string.Join(ask.Translated(", "), names);

    /// <summary>"500 Gas", as the game writes it.</summary>
    private static string Counted(Ask ask, QVResourceGroup goods)
    {
        // Groups thousands and still writes a zero: 12500 becomes "12,500" in English, and 0 stays
        // "0".
        var number = goods.quantity.ToString("#,0", Culture(ask));
        // Goods with a design are written as number and translated name. For the rest, such as
        // gas, the format string brings the unit and has a slot for the number.
        return goods.HasDesign
            ? ask.Translated("{0} {1}", number, ask.Translated(goods.GetRewardName()))
            : ask.Translated(goods.GetFormatString(), number);
    }

    private static Reply Page(Ask ask, string title, params string[] paragraphs) =>
        Page(ask, title, picture: null, paragraphs);

    /// <summary>A page in its reader's language. Texts with values in them are already translated.</summary>
    private static Reply Page(Ask ask, string title, SpriteDesign? picture, params string[] paragraphs)
    {
        // The language is first narrowed to one that the server supports, so the page's lang
        // attribute names a language it has texts for.
        var language = WorldTexts.FileOf(LocalizationManager.GetSupportedServerLanguage(ask.Language));
        var heading = Written(title);
        // The picture goes in as markup, while the title and paragraphs pass through Written
        // first.
        return new()
        {
            Whole = $"""
                <!doctype html>
                <html lang="{language}"><head><meta charset="utf-8"><title>{heading}</title></head>
                <body dir="auto" style="font: 18px sans-serif; max-width: 32em; margin: 4em auto; background: #0b1220; color: #dbe7f5">
                <h1>{heading}</h1>{PictureOf(picture)}{string.Concat(paragraphs.Select(text => $"<p>{Written(text)}</p>"))}</body></html>
                """,
        };

        // Encoding comes last. Done earlier, it would turn "A & B" into "A &amp; B" before the
        // lookup and miss the translation. It also makes a skin set's name or description with
        // angle brackets appear as plain text.
        string Written(string text) => WebUtility.HtmlEncode(ask.Translated(text));
    }

    /// <summary>
    /// A sprite for a page: its part of the sheet, four times as large. Friends find the sheet, like the page, below
    /// their password.
    /// </summary>
    private static string PictureOf(SpriteDesign? sprite) =>
        sprite?.ImageQvFile is not { } sheet ? "" : string.Create(CultureInfo.InvariantCulture,
            $"""<div style="zoom: 4; width: {sprite.Width}px; height: {sprite.Height}px; background: url('..{AssetFiles.Folder}{WebUtility.HtmlEncode(sheet.AwsFilename)}') -{sprite.X}px -{sprite.Y}px; image-rendering: pixelated"></div>""");
}
