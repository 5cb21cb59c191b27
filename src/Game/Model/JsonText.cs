using System.Text;
using System.Text.Encodings.Web;

namespace Quorvane.Game;

/// <summary>
/// Escapes quotes, backslashes and control characters; every other character stays as it is, even beyond 16 bits.
/// </summary>
internal sealed unsafe class JsonText : JavaScriptEncoder
{
    public override int MaxOutputCharactersPerInputCharacter => 6;

    public override bool WillEncode(int unicodeScalar) =>
        unicodeScalar is '"' or '\\' || Rune.IsValid(unicodeScalar) && Rune.IsControl(new Rune(unicodeScalar));

    public override int FindFirstCharacterToEncode(char* text, int textLength)
    {
        for (var i = 0; i < textLength; i++)
        {
            if (char.IsHighSurrogate(text[i]) && i + 1 < textLength && char.IsLowSurrogate(text[i + 1])) i++;
            else if (char.IsSurrogate(text[i]) || WillEncode(text[i])) return i;
        }
        return -1;
    }

    // The platform's encoder knows the short forms of everything that needs escaping.
    public override bool TryEncodeUnicodeScalar(int unicodeScalar, char* buffer, int bufferLength,
        out int numberOfCharactersWritten) =>
            UnsafeRelaxedJsonEscaping.TryEncodeUnicodeScalar(unicodeScalar, buffer, bufferLength,
                out numberOfCharactersWritten);
}
