using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A win on the way to a challenge's last prize.</summary>
public sealed class RoadStep : Component
{
    private static readonly Color Next = Color.Of(41, 199, 232), Last = Color.Of(255, 184, 48), Paid = Color.Of(70, 208, 122), Dim = new(1, 1, 1, 0.4f);

    public Label step = null!;
    public SceneObject glow = null!;
    public RewardCell prize = null!;

    /// <param name="wins">How many the player has.</param>
    public void Show(int index, int count, int wins, QVResourceGroup reward)
    {
        var (isNext, isLast) = (index == wins, index == count - 1);
        prize.Show(reward, isTaken: index < wins);
        step.Text = isNext ? "Next".Translate() : string.Format(CultureInfo.InvariantCulture, "Win {0}".Translate(), index + 1);
        if (isNext || isLast) step.Color = isNext ? Next : Last;
        glow.Active = isNext;
        var slot = prize.Get<Slot>()!;
        if (index < wins) (slot.rim.Color, slot.picture.Color) = (Paid, Dim);
        else if (isNext || isLast) slot.rim.Color = isNext ? Next : Last;
    }
}
