using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Window;

/// <summary>
/// Fingers on a touch screen. The system makes a mouse of the first one, so the others are placed by their distance
/// from it. Once the first one is lifted, the place where it last was counts until all are gone.
/// </summary>
internal sealed class Fingers
{
    private const int Gone = -1;

    private readonly List<(int Number, Vector2 Place)> all = [];

    /// <summary>The finger's place in pixels of the screen, from its upper left.</summary>
    public Vector2 this[int number]
    {
        get => IndexOf(number) is >= 0 and var at ? all[at].Place : default;
        set
        {
            if (IndexOf(number) is >= 0 and var at) all[at] = (number, value);
            else all.Add((number, value));
        }
    }

    public void Lift(int number)
    {
        var at = IndexOf(number);
        if (at == 0) all[0] = (Gone, all[0].Place);
        else if (at > 0) all.RemoveAt(at);
        if (all is [(Gone, _)]) all.Clear();
    }

    public void AddTo(InputFrame frame)
    {
        for (var i = 1; i < all.Count; i++)
        {
            var away = all[i].Place - all[0].Place;
            frame.Touches.Add(new TouchPoint(all[i].Number, frame.Pointer + new Vector2(away.X, -away.Y)));
        }
    }

    private int IndexOf(int number)
    {
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i].Number == number) return i;
        }
        return -1;
    }
}
