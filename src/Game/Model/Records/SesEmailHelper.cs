using System.Globalization;

namespace Quorvane.Game;

public static class SesEmailHelper
{
    /// <summary>
    /// Whether the address has a name, one @, and a domain with a dot inside. Domains with letters of other scripts are
    /// checked in their plain form.
    /// </summary>
    public static bool IsValidEmail(string? email)
    {
        // An operator's terminal takes invisible characters for commands.
        if (email?.Any(static sign => char.IsWhiteSpace(sign) || char.IsControl(sign)) != false) return false;
        var at = email.IndexOf('@');
        if (at < 1) return false;
        try
        {
            var domain = new IdnMapping().GetAscii(email, at + 1);
            return domain.Length > 2 && !domain.Contains('@') && domain[1..^1].Contains('.');
        }
        catch (ArgumentException)
        {
            return false;
        }
    }
}
