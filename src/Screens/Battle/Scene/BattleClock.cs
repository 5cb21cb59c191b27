using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The time that is left, red and beating at its end, and the hazard of this space.</summary>
public sealed class BattleClock : Component
{
    private const int LastSeconds = 20;
    private const double Beat = 0.4;

    private static readonly Color Calm = Color.Of(244, 249, 255), Alarm = Color.Of(229, 72, 77);

    public Label timeText = null!;
    public SceneObject hazardButton = null!;
    public Image hazardIcon = null!;

    private int shown = -1;
    private bool isLive;
    private QVBackground? background;

    public void Begin(QVBattle battle)
    {
        (background, isLive) = (battle.Background, !battle.isReplay);
        hazardButton.Active = background is { HazardType: not HazardType.None };
        if (background?.HazardIconSprite is { } icon) hazardIcon.SetImageSprite(icon);
        Show(battle.TimeLimit);
    }

    public void Show(int framesLeft)
    {
        var seconds = Math.Max(0, (framesLeft + BattleFrameController.FRAME_SIZE - 1) / BattleFrameController.FRAME_SIZE);
        if (seconds == shown) return;
        shown = seconds;
        timeText.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}");
        var isLast = seconds <= LastSeconds;
        timeText.Color = isLast ? Alarm : Calm;
        if (isLast) Pulse(timeText.Object);
        if (seconds == LastSeconds && isLive && !Configuration.BattleAlarmDisabled) AlertController.ShowTemporaryAlarm();
    }

    /// <summary>It is about to strike.</summary>
    public void WarnOfHazard(float seconds)
    {
        hazardIcon.Color = Alarm;
        Pulse(hazardButton);
        Motion.After(hazardIcon, seconds, () => hazardIcon.Color = Color.White);
    }

    private void HazardClicked()
    {
        if (background != null) AlertController.ShowAlert(background.HazardTitle, background.HazardDescription);
    }

    private static void Pulse(SceneObject thing) => Motion.Count(thing, 1.25f, 1, Beat, size => thing.DrawOffset.Scale = new Vector2(size));
}
