/*
 * Draws one choice of a story and reacts to taps on it. QvMissionEvent has to be set before
 * UpdateUI, which reads the title, price and vote details from it. SelectStory hands the step to
 * selectAction only if its requirements are met and, where there is a price, by way of CostCheck.
 * SituationOf also serves the bars of the vote results.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One way to go on in a story, with what it costs.</summary>
public sealed class StorySelection : Component
{
    private static readonly Color Closed = Color.Of(125, 156, 192);

    public Label buttonText = null!, priceText = null!;
    public SceneObject priceContainer = null!;
    public Image priceIcon = null!, buttonIcon = null!;
    public Button infoButton = null!;

    [NotCopied] public QVMissionEvent QvMissionEvent { get; set; } = null!;
    [NotCopied] public Action<QVMissionEvent>? selectAction { get; set; }

    /// <summary>The situation that an option of a vote is about.</summary>
    public static SituationDesign? SituationOf(QVMissionEvent? step) =>
        step?.EventXmlString.Split(':') is ["situation", var id, ..]
            ? SituationManager.GetSituationDesignById(
                    int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0)
            : null;

    public void UpdateUI()
    {
        buttonText.Text = QvMissionEvent.Title.Length == 0 ? "Continue".Translate() : QvMissionEvent.Title;
        if (!IsOpen) buttonText.Color = Closed;
        priceContainer.Active = QvMissionEvent.Price != null;
        if (QvMissionEvent.Price is { } price)
        {
            priceIcon.SetImageSprite(price.GetSpriteForReward());
            priceText.Text = price.quantity.ToFormattedString(roundUp: true);
            // Only a warning: the choice can still be tapped, and CostCheck.Cover then deals with
            // the price.
            if (PaymentHelper.CurrencyLackAmount(price) > 0) priceText.Color = Markup.Red;
        }
        // A vote step with blank event text is shown as a plain choice, without info button or
        // icon.
        var isVote = QvMissionEvent.MissionEventType == MissionEventType.Votes
            && !string.IsNullOrWhiteSpace(QvMissionEvent.EventXmlString);
        infoButton.Object.Active = isVote;
        // The text "situation:12" looks up the situation with id 12; if none is found, the info
        // button stands without an icon.
        buttonIcon.Object.Active = isVote && SituationOf(QvMissionEvent) != null;
        if (isVote) buttonIcon.SetImageSprite(SituationOf(QvMissionEvent)?.IconSprite);
    }

    /// <summary>Only checks that the price can be paid: it is paid where the path ends.</summary>
    public void SelectStory()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Asked again at the tap, not taken from the last drawing. Without requirement sets to
        // list, a closed choice only makes its sound.
        if (!IsOpen)
        {
            if (QvMissionEvent.RequirementSets.Count > 0) AlertController.ShowAlert(new AlertContent
            {
                Title = "Requirements Not Met".Translate(),
                Message = "You are not eligible to select this option until the following requirements have been fulfilled:".Translate(),
                IsError = true, Requirements = QvMissionEvent.RequirementSets,
            });
        }
        else if (QvMissionEvent.Price is { } price)
            CostCheck.Cover(Object, [price], () => selectAction?.Invoke(QvMissionEvent));
        else selectAction?.Invoke(QvMissionEvent);
    }

    public void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Without a situation the alert has the title and an empty text.
        AlertController.ShowAlert(QvMissionEvent.Title, SituationOf(QvMissionEvent)?.SituationDescription ?? "");
    }

    private bool IsOpen => CurrentPlayer.Instance.Meets(QvMissionEvent.RequirementString);
}
