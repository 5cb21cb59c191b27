using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The crew that fought, large, on the edge of the result: survivors cheer, and the others lie there.
/// </summary>
public sealed class ResultCrew : Component
{
    private const float Scale = 6, WinnerScale = 9, Width = 96, HeapWidth = 68, Lying = 36, Hop = 12;
    private const double HopTime = 0.25, HopEvery = 0.6;

    private static readonly Color Gray = Color.Of(125, 138, 160);

    public void Celebrate(IReadOnlyList<QVCharacter> surviving, IReadOnlyList<QVCharacter> fallen)
    {
        Object.DestroyChildren();
        var left = -(surviving.Count + fallen.Count - 1) / 2f * Width;
        for (var i = 0; i < surviving.Count; i++)
            Dance(Stand(surviving[i], left + i * Width, Scale), turn: i + 1);
        for (var i = 0; i < fallen.Count; i++)
            Lay(fallen[i], left + (surviving.Count + i) * Width, y: 0, angle: -90);
    }

    /// <summary>The fallen in a heap, and the enemy that has beaten them beside it.</summary>
    public void Mourn(IReadOnlyList<QVCharacter> fallen, QVCharacter? winner)
    {
        Object.DestroyChildren();
        if (winner != null) Stand(winner, x: 205, WinnerScale).SwitchFacing(facingLeft: true);
        const float left = -166;
        for (var i = 0; i < fallen.Count; i++)
        {
            // The third lies on top of the first two.
            if (i == 2) Lay(fallen[i], left + HeapWidth, y: 2 * Lying - 12, angle: 90);
            else Lay(fallen[i], left + 2 * HeapWidth * i, y: 0, angle: 90);
        }
    }

    private CharacterUIEntity Stand(QVCharacter member, float x, float scale)
    {
        var place = new SceneObject("Place", Object);
        place.LocalScale = new Vector3(scale, scale, 1);
        place.AnchoredPosition = new(x, 0);
        var figure = CharacterManager.Instance.CreateFigure(place, member);
        figure.StandStill();
        // Figures have an empty row below their feet.
        figure.Object.AnchoredPosition = new(0, figure.Object.Height / 2 - 1);
        return figure;
    }

    private void Lay(QVCharacter member, float x, float y, float angle)
    {
        var figure = Stand(member, x, Scale);
        figure.SetPartsColor(Gray, includeSubPart: true, includeAccessory: true);
        figure.Object.LocalRotation = angle;
        figure.Object.AnchoredPosition = new(0, (Lying + y) / Scale);
    }

    /// <summary>Walks on the spot, and hops when it is its turn.</summary>
    private static void Dance(CharacterUIEntity figure, int turn)
    {
        foreach (var part in figure.parts)
        {
            part.ShowWalk();
            part.AnimatePartForever();
        }
        figure.Run(Hops(figure, turn));
    }

    private static IEnumerator<Wait> Hops(CharacterUIEntity figure, int turn)
    {
        yield return Wait.Seconds(turn * HopEvery / 2);
        while (true)
        {
            Motion.Count(figure, start: 0, end: MathF.PI, HopTime,
                way => figure.Object.DrawOffset.Place = new(0, MathF.Sin(way) * Hop / Scale));
            yield return Wait.Seconds(HopEvery);
        }
    }
}
