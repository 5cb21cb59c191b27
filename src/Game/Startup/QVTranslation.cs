namespace Quorvane.Game;

[XmlName("Translation")]
public class QVTranslation : QVObject
{
    public int TranslationId { get; set; }
    public TranslationType TranslationType { get; set; }

    /// <summary>The text as code writes it, mostly the English sentence.</summary>
    public string SentenceKey { get; set; } = "";
    public string LanguageKey { get; set; } = "";
    public string TranslatedValue { get; set; } = "";
}
