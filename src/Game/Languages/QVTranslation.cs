using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

[XmlName("Translation")]
public class QVTranslation : QVObject
{
    public int TranslationId { get; set; }
    public TranslationType TranslationType { get; set; }

    /// <summary>The text as code writes it, usually the English sentence.</summary>
    public string SentenceKey { get; set; } = "";
    public string LanguageKey { get; set; } = "";
    public string TranslatedValue { get; set; } = "";

    /// <summary>
    /// Whether values fit into the translation. With a brace missing, or a place that gets no value, formatting it
    /// would throw. A key that isn't a pattern itself never gets values, so its translation may be anything.
    /// </summary>
    private bool CanBeFilled => Places(SentenceKey) is not { } given || Places(TranslatedValue) <= given;

    /// <summary>By their keys. What can't be filled stays in English.</summary>
    public static Dictionary<string, string> ToTexts(IEnumerable<QVTranslation> translations)
    {
        var texts = new Dictionary<string, string>();
        foreach (var text in translations)
        {
            if (text.CanBeFilled) texts[text.SentenceKey] = text.TranslatedValue;
            else Log.Warning($"A translation has different placeholders from \"{text.SentenceKey}\" and isn't shown: \"{text.TranslatedValue}\"");
        }
        return texts;
    }

    /// <summary>How many values it takes; null for a text that isn't a pattern.</summary>
    private static int? Places(string text)
    {
        if (!text.AsSpan().ContainsAny('{', '}')) return 0;
        try
        {
            return CompositeFormat.Parse(text).MinimumArgumentCount;
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
