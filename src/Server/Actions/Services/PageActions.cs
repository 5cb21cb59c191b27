using System.Net;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Pages that players open in their browser.</summary>
internal static class PageActions
{
    [Action("/Account/ForgotPassword", Open = true)]
    public static Reply ForgotPassword(Ask ask) => Page("Forgot your password?",
        "This server sends no letters. Log in on a device that knows you already, or write to " + ask.World.Designs.Settings.SupportEmail + ".");

    [Action("/eula", Open = true)]
    public static Reply Terms(Ask ask) => Page("Terms of the practice store",
        "Membership lasts thirty days, the first one a week longer. It never renews itself and nobody is ever charged, whatever the panel in the game says of other stores.");

    [Action("/privacypolicy", Open = true)]
    public static Reply Privacy(Ask ask) => Page("Privacy",
        "What you own and write in the game is kept on this server and nowhere else. The practice store knows what you ordered in the last seven days, and tells nobody.");

    [Action("/skins/guide", Open = true)]
    public static Reply SkinGuide(Ask ask) => Page("Skins by captains",
        "A skin is a picture of a room or a sticker, as large as the original. Draw it, put it into the world's sprites, and add a line to its tables of skins and skin sets with your name. Whoever runs the server decides what is sold.");

    private static Reply Page(string title, string text) => new()
    {
        Whole = $"""
            <!doctype html>
            <html lang="en"><head><meta charset="utf-8"><title>{WebUtility.HtmlEncode(title)}</title></head>
            <body style="font: 18px sans-serif; max-width: 32em; margin: 4em auto; background: #0b1220; color: #dbe7f5">
            <h1>{WebUtility.HtmlEncode(title)}</h1><p>{WebUtility.HtmlEncode(text)}</p></body></html>
            """,
    };
}
