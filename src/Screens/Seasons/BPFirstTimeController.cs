using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Introduces the season's button, once on each device, in a quiet moment. Until then the button is hidden.
/// </summary>
public sealed class BPFirstTimeController : Component
{
    private const string BP_FirstTime_Intro = "BP_First_Time_Showing";
    private const double Between = 2, Fade = 0.5;

    /// <summary>Whether the button was introduced on this device.</summary>
    public static bool HasActive() => Preferences.Current.HasKey(BP_FirstTime_Intro);

    public void Begin()
    {
        if (HasActive()) Show();
        else
        {
            Get<OpacityGroup>()!.Alpha = 0;
            Run(Introduce());
        }
    }

    private void Show() => Get<OpacityGroup>()!.FadeTo(1, Fade);

    private IEnumerator<Wait> Introduce()
    {
        do yield return Wait.Seconds(Between);
        while (!TutorialManager.TutorialCompleted || MenuPanelController.IsMenuPanelOpen
            || AlertController.IsAnyAlertOpen || TutorialTips.showingTip);
        // The presentation counts as seen once it begins. Otherwise an interrupted one would come again and again. Only
        // the key is checked, whatever its value.
        Preferences.Current.SetInt(BP_FirstTime_Intro, 0);
        Preferences.Current.Save();
        // Not in the row or the column around the button: their layout would move the effect.
        var effect =
            Templates.Current.Get("BPFirstTimeEffect").Make<BPFirstTimeBehaviour>(Object.Parent!.Parent!.Parent!);
        effect.Object.Position = Object.Position;
        var opacity = effect.Get<OpacityGroup>()!;
        opacity.Alpha = 0;
        opacity.FadeTo(1, Fade);
        effect.Play(Show);
    }
}
