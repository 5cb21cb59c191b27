/*
 * Asks for settings in a language, English unless the caller chooses another.
 */
namespace Quorvane.Game;

public class SettingRequestApi : BaseRequestApi
{
    public string LanguageKey { get; set; } = "en";
}
