/*
 * Shows one reward as a picture with a text, and lets it grow from nothing. The delay is read
 * once, in OnStart, so it has to be set before then.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A reward that pops up when its turn has come.</summary>
public sealed class TournamentRewardItem : Component
{
    private const double Growing = 0.35;

    public Image iconImage = null!;
    public Label rewardValueText = null!;

    /// <summary>In seconds.</summary>
    public float animationStartDelay { get; set; }

    public void SetReward(SpriteDesign? sprite, string rewardValue)
    {
        iconImage.SetImageSprite(sprite, nativeSize: false);
        rewardValueText.Text = rewardValue;
        // A reward without a text shows its picture alone.
        rewardValueText.Object.Active = rewardValue.Length > 0;
    }

    protected override void OnStart()
    {
        // Hides the item at once, so that it isn't seen while its delay runs.
        Object.DrawOffset.Scale = default;
        Motion.Count(this, start: 0, end: 1, Growing, size => Object.DrawOffset.Scale = new(size), animationStartDelay)
            .With(Ease.BackOut);
    }
}
