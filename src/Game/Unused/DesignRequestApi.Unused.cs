/*
 * Adds a language key to the base request, "en" unless the caller sets another.
 */
namespace Quorvane.Game;

public class DesignRequestApi : BaseRequestApi
{
    public string LanguageKey { get; set; } = "en";
}
