/*
 * Shows the remaining time as minutes and seconds, and announces the hazard of the battle's
 * background. Begin takes what it needs from the battle and draws the first time. Show is then
 * given the frames left and acts only when the displayed second changes, while WarnOfHazard plays
 * a fading tint with specks. Both use Pulse to draw the eye.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The time that is left, red and pulsing near its end, and the hazard of this space.</summary>
public sealed class BattleClock : Component
{
    private const int LastSeconds = 20;
    private const double Beat = 0.4;
    private const float TintStrength = 0.25f;

    private static readonly Color Calm = Color.Of(244, 249, 255);
    private static readonly Color Fire = Color.Of(255, 122, 48), Spark = Color.Of(41, 199, 232),
        Frost = Color.Of(195, 214, 234);

    public Label timeText = null!;
    public SceneObject hazardButton = null!;
    public Image hazardIcon = null!;

    /// <summary>The colour and the specks of a danger, over the whole field.</summary>
    public Image tint = null!, specks = null!;

    /// <summary>
    /// Null until the first call of Show, so that the first time is drawn whatever it is.
    /// </summary>
    private int? shownSeconds;
    private bool isWatched;
    private QVBackground? background;

    public void Begin(QVBattle battle)
    {
        background = battle.Background;
        isWatched = battle.isReplay;
        hazardButton.Active = background is { HazardType: not HazardType.None };
        if (background?.HazardIconSprite is { } icon) hazardIcon.SetImageSprite(icon);
        specks.Sprite = background?.HazardEffectSprite?.EngineSprite;
        // Comes after isWatched is set, because Show reads it before it raises the alarm.
        Show(battle.TimeLimit);
    }

    public void Show(int framesLeft)
    {
        // Rounds up, so that 0:00 appears only when no frame is left. If a second had 40 frames,
        // 41 would show as 2 seconds and 40 as 1.
        var seconds =
            Math.Max(0, (framesLeft + BattleFrameController.FRAME_SIZE - 1) / BattleFrameController.FRAME_SIZE);
        // Without this, the pulse would restart and the alarm repeat at each call within the same
        // second.
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        timeText.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}");
        var isLast = seconds <= LastSeconds;
        timeText.Color = isLast ? Markup.Red : Calm;
        if (isLast) Pulse(timeText.Object);
        // Compares for equality, unlike the colour, so the alarm comes once on the way down and
        // not in each of the last seconds.
        if (seconds == LastSeconds && !isWatched && !Configuration.BattleAlarmDisabled)
            AlertController.ShowTemporaryAlarm();
    }

    /// <summary>Warns of the place's danger, which is about to strike.</summary>
    public void WarnOfHazard(float seconds)
    {
        Pulse(hazardButton);
        var color = background?.HazardType switch { HazardType.Fire => Fire, HazardType.EMP => Spark, _ => Frost };
        // The tint starts at a quarter of full opacity to keep the field visible, the specks at
        // full, and both reach zero together.
        Motion.Count(tint, start: 1, end: 0, seconds, left =>
        {
            tint.Color = color.WithAlpha(left * TintStrength);
            specks.Alpha = left;
        });
    }

    private void HazardClicked()
    {
        if (background != null) AlertController.ShowAlert(background.HazardTitle, background.HazardDescription);
    }

    /// <summary>
    /// Swells to 1.25 and settles within 0.4 seconds, so one beat of the clock is over before the
    /// next second starts another.
    /// </summary>
    private static void Pulse(SceneObject thing) =>
        Motion.Count(thing, start: 1.25f, end: 1, Beat, size => thing.DrawOffset.Scale = new Vector2(size));
}
