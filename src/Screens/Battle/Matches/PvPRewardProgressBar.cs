using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One battle of a win streak.</summary>
public sealed class PvPRewardProgressBar : Component
{
    private static readonly Color Won = Color.Of(0, 255, 0), Open = Color.Of(128, 128, 128);

    /// <summary>The first and the last have round ends; a single one has none.</summary>
    public void UpdateUI(int index, int maxIndex, bool completed)
    {
        var shape = (isFirst: index == 0, isLast: index == maxIndex) switch
        {
            (isFirst: true, isLast: false) => "PVPDailyBar01",
            (isFirst: false, isLast: true) => "PVPDailyBar03",
            _ => "PVPDailyBar02",
        };
        var image = Object.Get<Image>()!;
        image.SetImageSprite(SpriteDesign.ByKey(shape), nativeSize: false, ImageKind.Sliced);
        image.Color = completed ? Won : Open;
    }
}
