using System.Net;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Pages that players open in their browser.</summary>
internal static class PageActions
{
    [Action("/Account/ForgotPassword", Open = true)]
    public static Reply ForgotPassword(Ask ask) => Page("Forgot your password?",
        "This server sends no letters. Log in on a device that knows you already, or write to " + ask.World.Designs.Settings.SupportEmail + ".");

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
