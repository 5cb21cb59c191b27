/*
 * Offers shortcuts around the alerts and overlays: they fill an AlertContent for ShowAlert, close
 * or confirm what is open, or fade the screen. The fade keeps its end action in a field, which
 * QuickTransitionEnded reads when the fade is over.
 */
namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public static partial class AlertController
{
    public static void RunAdventureBattle()
    {
        // Does nothing while the game is loading or in its intro, or when no scene has a
        // controller.
        if (GameController.CurrentScene is not (GameSceneName.LoadingScene or GameSceneName.IntroScene))
            GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.AdventureScene));
    }

    public static void ShowAlertWithTitleIcon(string? title, SpriteDesign? titleIcon, string? message,
        bool isError = false, Action? closeAction = null) =>
            ShowAlert(new AlertContent
            {
                Title = title, TitleIcon = titleIcon, Message = message, IsError = isError, Closed = closeAction
            });

    public static void PreshowDownloadOverlay() => BringDownload(overGreyScreen: true);

    public static void HideAIItemPanel() => Made<IAIItemPanel>()?.HidePanel(pasted: false);

    /// <summary>Shows what an item is and does.</summary>
    public static void ShowItemInfoPopup(ItemDesign? itemDesign)
    {
        if (itemDesign == null) return;
        // The bonus is announced without its amount, since the design only tells that there is
        // one.
        var bonus = itemDesign.HasBonusStats ? "\n<color=red>+??</color>" : "";
        ShowAlert(new AlertContent
        {
            Title = itemDesign.ItemDesignName, TitleColor = itemDesign.Rarity.RarityColor(),
            Picture = itemDesign.ImageSprite,
            Message = itemDesign.ItemDesignDescription + Enhancement(itemDesign) + bonus,
        });
    }

    /// <summary>
    /// Gives a line of its own, with the break in front, or the empty text, so the caller can
    /// append it unchecked.
    /// </summary>
    private static string Enhancement(ItemDesign design)
    {
        if (design.EnhancementType == EnhancementType.None) return "";
        double value = design.EnhancementValue;
        // The attack of a turret's module is kept in hundredths.
        if (design is { EnhancementType: EnhancementType.Attack, ModuleType: ModuleType.Turret }) value /= 100;
        var unit = design.EnhancementType == EnhancementType.Ability ? "%" : "";
        // Shows at most two decimals and no zero before the point: a turret module's attack of 250
        // becomes "+2.5", and a value of 0.5 becomes "+.5".
        return $"\n<color=lime>{design.EnhancementType.ToShortString()} +{value.ToString("##.##", LocalizationStringExtension.NumberCulture)}{unit}</color>";
    }

    /// <summary>Reconnects if that is what the player is asked to do.</summary>
    public static void InvokeEnforcedAlert()
    {
        if (Made<IDisconnectionPanel>() is { } panel && panel.IsOpen()) panel.ReconnectClicked();
    }

    /// <summary>Closes the first one that is open, and no other.</summary>
    public static void CloseOptionalAlert()
    {
        // While blockShortcuts is set, an open alert is passed over and the next open panel in
        // this order is closed instead.
        if (IsAlertOpen && !blockShortcuts) HideAlert();
        else if (IsQuestionOpen) HideOptionPanel();
        else if (IsBookOpen) HideAIItemPanel();
        else if (AreRepairsOpen) HideShipRepairsPanel();
        else if (IsEscapeMenuOpen) HideEscapeMenu();
    }

    /// <summary>Fades without texts; <paramref name="endAction"/> runs at the end.</summary>
    public static void TriggerQuickTransitionScreen(bool show, Action? endAction = null)
    {
        SetupAlertCanvas();
        // Set before the fade starts, because QuickTransitionEnded takes no argument and finds the
        // action here. A later call replaces it, also with null.
        quickEndAction = endAction;
        ShowTexts("", "");
        Canvas!.Cover(show ? 1 : 0, FadeTime).Then(QuickTransitionEnded);
    }

    public static void QuickTransitionEnded() => quickEndAction?.Invoke();
}
