/*
 * Shows a panel with a button for each language and hands the chosen name to whoever asked. Ask
 * stores the handler in a static property and then opens the panel by its name; OnStart builds the
 * buttons from the table, and a click passes the name on and closes the panel. Only the latest
 * handler is kept, so a second Ask replaces the first.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The languages by the names that their speakers know.</summary>
public sealed partial class LanguagePanel : MenuPanel
{
    /// <summary>
    /// Name is what the handler receives, Caption is only displayed, so a changed Name reaches the
    /// callers.
    /// </summary>
    public static readonly IReadOnlyList<(string Name, string Caption)> Languages =
    [
        ("English", "English"), ("Russian", "Русский"), ("Spanish", "Español"), ("Swedish", "Svenska"), ("Thai", "ไทย"),
        ("Turkish", "Türkçe"),
        ("Vietnamese", "Tiếng Việt"), ("French", "Français"), ("German", "Deutsch"), ("Indonesian", "Bahasa Indonesia"),
        ("Italian", "Italiano"),
        ("Japanese", "日本語"), ("Korean", "한국어"), ("Polish", "Polski"), ("Arabic", "عربى"), ("Afrikaans", "Afrikaans"),
        ("ChineseSimplified", "简体中文"),
        ("ChineseTraditional", "繁體中文"), ("Czech", "Čeština"), ("Dutch", "Nederlands"), ("Portuguese", "Português"),
    ];

    public SceneObject listParent = null!;
    public Template buttonTemplate = null!;

    [PerSession] private static partial Action<string>? onLanguageSelected { get; set; }

    /// <summary>Opens the panel. The answer is the language's name; it is dropped if the asker is gone.</summary>
    public static void Ask(Component owner, Action<string> chosen, string panel = "OptionsMenuLanguagePanel")
    {
        onLanguageSelected = name =>
        {
            if (owner.IsAlive()) chosen(name);
        };
        GameController.CurrentUIManager?.OpenMenuPanel(panel);
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var (name, caption) in Languages)
        {
            var button = buttonTemplate.Make<Button>(listParent);
            button.Object.GetAll<Label>().First().Text = caption;
            button.Clicked.Add(this, () =>
            {
                SoundManager.Instance.PlaySound("Click.ogg");
                // Without a stored handler the click only closes the panel.
                onLanguageSelected?.Invoke(name);
                CloseMenu();
            });
        }
    }
}
