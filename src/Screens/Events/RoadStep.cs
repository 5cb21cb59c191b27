using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A win on the way to a challenge's last prize.</summary>
public sealed class RoadStep : Component
{
    private static readonly Color Next = Color.Of(41, 199, 232), Last = Color.Of(255, 184, 48),
        Won = Color.Of(70, 208, 122), Dim = new(1, 1, 1, 0.4f);

    public Label step = null!;
    public SceneObject glow = null!;
    public RewardCell prize = null!;

    /// <param name="wins">The number of wins that the player has.</param>
    /// <param name="paid">The number of wins whose prizes were collected.</param>
    /// <param name="isOver">Nothing more can be won.</param>
    public void Show(int index, int count, int wins, int paid, QVResourceGroup reward, bool isOver)
    {
        var isNext = index == wins && !isOver;
        var isLast = index == count - 1;
        prize.Show(reward, isTaken: index < paid);
        step.Text = "Win {0}".Filled(index + 1);
        if (isNext || isLast) step.Color = isNext ? Next : Last;
        glow.Active = isNext;
        var slot = prize.Get<Slot>()!;
        if (index < paid) slot.picture.Color = Dim;
        if (index < wins || index < paid) slot.rim.Color = Won;
        else if (isNext || isLast) slot.rim.Color = isNext ? Next : Last;
    }
}
