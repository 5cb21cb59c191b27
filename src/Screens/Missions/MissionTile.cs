/*
 * Fills one entry of the mission menu and hands its mission back through a callback when it is
 * picked. Show must run before Choose, since it sets both fields that Choose reads.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A mission in the menu, with its attempts of the day and the time that is left for it.</summary>
public sealed class MissionTile : Component
{
    private static readonly Color Open = Color.Of(195, 214, 234), Done = Color.Of(102, 188, 234);

    private MissionDesign mission = null!;
    private Action<MissionDesign> choose = null!;

    public Label nameText = null!, timeText = null!;
    public Image picture = null!;
    public MissionProgressBar attempts = null!;

    public void Show(MissionDesign shown, Action<MissionDesign> onChosen)
    {
        mission = shown;
        choose = onChosen;
        // Missions that don't come every day stand out.
        if (shown.AvailableEveryXDays > 1) Get<Button>()!.Wear(SpriteDesign.ByKey("division.nova"));
        nameText.Text = shown.MissionTitle;
        // The first match wins: a mission without valid attempts gets the Done colour even if it
        // can be played just once.
        nameText.Color = shown switch
        {
            { HasValidAttempts: false } => Done,
            { IsSinglePlay: true } => Color.White,
            _ => Open,
        };
        picture.SetImageSprite(shown.Metadata?.PlanetSprite, nativeSize: false);
        // Hidden for missions that are played once and for those with a daily maximum of 0.
        attempts.Object.Active = shown is { IsSinglePlay: false, MaxAttemptsPerDay: > 0 };
        attempts.SetProgress(shown.MaxAttemptsPerDay, shown.Attempts);
        var left = shown.AvailableTo - SharedManager.CurrentTime();
        // After the end, the rest is negative and the label is hidden, so the text set below isn't
        // seen.
        timeText.Object.Active = left > TimeSpan.Zero && SharedManager.HasEnd(shown.AvailableTo);
        timeText.Text = SharedManager.ConvertTimeToString((int)left.TotalSeconds);
    }

    private void Choose() => choose(mission);
}
