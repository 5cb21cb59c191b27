/*
 * Presents the active season and remembers that it was shown. Open stores the callback in a static
 * property before it requests the panel, as there is no instance yet to hold it. OnCreated then
 * fills the panel, ShowMenu slides the heading into place, and the OK button takes the callback
 * out and hands it to CloseMenu.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Introduces a season: by itself once on each device, and again when the player asks.</summary>
public sealed partial class BPIntroMenuPanel : MenuPanel
{
    private const float Rise = 20, WidthOnSign = 460, BelowSign = 5;

    /// <summary>What the player's yes leads to.</summary>
    [PerSession] public static partial Action? closeAction { get; set; }

    public BPBackgroundRenderer background = null!;
    public SceneObject heading = null!;
    public Label shadowText = null!;
    public Label subTitleText = null!;
    public Label descriptionText = null!;
    public Label dateText = null!;
    public Image textFrame = null!;
    public Image seasonImage = null!;
    public Button okButton = null!;

    public static void Open(Action? confirmed = null)
    {
        // Opening without a callback overwrites an earlier one with null, so an old action cannot
        // run later.
        closeAction = confirmed;
        GameController.CurrentUIManager?.OpenMenuPanel("BattlePass/BPIntroMenuPanel");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (SeasonManager.CurrentActiveSeasonDesign is not { } season) return;
        shadowText.Text = season.SeasonName;
        titleText.Text = season.SeasonName;
        InitialiseWindow(season);
        // BPPanelController.ShowMenu compares this key with its season to decide whether to open
        // the introduction. It is written on creation, so the season counts as seen even if the
        // player never taps OK.
        Preferences.Current.SetInt("LastSeenSeasonDesignId", season.SeasonDesignId);
        Preferences.Current.Save();
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        heading.DrawOffset.Place = new Vector2(0, -Rise);
        // Moves the heading from -20 to 0 in 0.8 seconds. Rounding keeps it on whole units on the
        // way: -12.4 is drawn at -12.
        Tweens.Current.Animate(this, "rise", () => heading.DrawOffset.Place.Y,
            y => heading.DrawOffset.Place = new Vector2(0, MathF.Round(y)), end: 0, length: 0.8).With(Ease.QuadOut);
    }

    public override void HandleClose()
    {
        animationMode = AnimationMode.Instant;
        base.HandleClose();
    }

    private void InitialiseWindow(SeasonDesign season)
    {
        background.UpdateBackground(season);
        okButton.Wear(season.ButtonSprite);
        closeButton!.Get<Button>()!.Wear(season.CloseButtonSprite);
        textFrame.SetImageSprite(season.TextFrameSprite, nativeSize: false, ImageKind.Sliced);
        seasonImage.ShowIfAny(season.SeasonSprite);
        // With a title picture, both copies of the name get the same fixed width, so that the
        // shadow still matches the title.
        if (season.TitleSprite is { } sign)
        {
            titlePanel!.Get<Image>()!.ShowIfAny(sign);
            titleText.Object.Width = WidthOnSign;
            shadowText.Object.Width = WidthOnSign;
            subTitleText.Object.AnchoredPosition -= new Vector2(0, BelowSign);
        }
        subTitleText.Text = season.SubTitle;
        descriptionText.Text = season.SeasonDescription;
        dateText.Text = season.Duration;
    }

    private void OkButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        animationMode = AnimationMode.Instant;
        // Taken out and cleared before closing, so the shared property no longer holds the action
        // when it runs.
        var then = closeAction;
        closeAction = null;
        CloseMenu(then);
    }
}
