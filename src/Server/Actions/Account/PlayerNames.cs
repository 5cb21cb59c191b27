using System.Globalization;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>Rules for names that players choose for themselves, their ships and their crew.</summary>
internal static class PlayerNames
{
    public const int MinLength = 2, MaxLength = 20;
    private const int MaxColoredLength = 120;

    /// <summary>Letters and fillers that show nothing, so that two names could look alike.</summary>
    private const string Blank = "\u115F\u1160\u2800\u3164\uFFA0\u034F\u17B4\u17B5";

    /// <summary>A number that stands for no character. Names with it can't be compared.</summary>
    private const char NoCharacter = '\uFFFE';

    public static string Read(Ask ask, string field) => Check(ask, ask.Text(field).Trim());

    /// <summary>Members may write it in colours, which don't count as letters.</summary>
    public static string ReadColored(Ask ask, string field)
    {
        var typed = ask.Text(field).Trim();
        var name = Check(ask, typed.Length <= MaxColoredLength ? Markup.Uncolored(typed).Trim() : typed);
        return ask.Player.IsVIP ? typed : name;
    }

    /// <summary>Whether another player or a captain has a name that reads alike.</summary>
    public static bool IsTaken(Ask ask, string name) =>
        ask.World.Holders(Keys.Name, name).Exists(holder => holder != ask.PlayerId)
            || ask.World.Captains.HasName(KeyOf(name));

    /// <summary>
    /// Gives the name to the player and the ship, and to the crew as their owner's name. It also changes where others
    /// see it beside the player's number.
    /// </summary>
    public static void Give(Ask ask, string name)
    {
        ask.World.ReleaseAll(ask.PlayerId, Keys.Name);
        ask.World.Hold(ask.PlayerId, Keys.Name, KeyOf(name));
        ask.Player.Name = name;
        ask.Save(ask.Player);
        Engagements.Rename(ask);
        Loans.Rename(ask);
        if (ask.ShipOrNull is not { } ship) return;
        ship.ShipName = name;
        ask.Save(ship);
        // Everybody who looks at the ship gets the crew, too: the old name would reveal who the new one is.
        foreach (var member in ship.QVMainCharacters.Where(member => member.OwnerShipId == ship.ShipId))
        {
            member.OwnerUsername = name;
            ask.Save(member);
        }
    }

    public static string Check(Ask ask, string name)
    {
        if (Drawn(name).Length < MinLength || name.Length > MaxLength)
            throw new Refusal("A name must have {0} to {1} characters.") { Filling = [MinLength, MaxLength] };
        // A broken character (half of a pair) can't be compared with other names.
        return IsWellFormed(name) && name.EnumerateRunes().All(IsSeen) && !ask.World.Designs.IsForbidden(name)
            ? name
            : throw new Refusal("This name can't be used.");
    }

    /// <summary>
    /// The key of a name. Names that read alike have the same: "ANNA", "anna" and "ａｎｎａ". All broken characters count
    /// as one.
    /// </summary>
    public static string KeyOf(string name) => Drawn(name).Replace(NoCharacter, '\uFFFD')
        .Normalize(NormalizationForm.FormKC).ToLowerInvariant();

    /// <summary>
    /// What games draw of a typed text. Emojis are often followed by a character that only controls their look
    /// elsewhere.
    /// </summary>
    public static string Drawn(string typed) => Markup.Strip(Markup.Plain(typed)).Trim();

    public static bool IsWellFormed(string name) =>
        name.EnumerateRunes().All(static letter => letter != Rune.ReplacementChar && letter.Value != NoCharacter);

    private static bool IsSeen(Rune letter)
    {
        if (letter.Value == ' ') return true;
        if (letter == Rune.ReplacementChar || Blank.Contains(letter.ToString(), StringComparison.Ordinal)) return false;
        return Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.Surrogate or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
            or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
    }
}
