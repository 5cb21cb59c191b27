using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Crosses the window from the right, until it is taken.</summary>
public sealed class FloatingGift : Component
{
    private const double FadeTime = 0.5, LeaveDelay = 0.5, LeaveTime = 1, FlyTime = 1, JumpTime = 0.2;
    private const float Jump = 1.5f, WidthsAway = 2;
    private static readonly Vector3 Small = new(0.3f, 0.3f, 1);

    private float pace;
    private bool isTaken;
    private Func<bool>? isOver;

    /// <summary>Units a second.</summary>
    public float speed;

    public Button button = null!;

    /// <param name="height">Above the middle of the window.</param>
    /// <param name="isOver">Once this is true, there is nothing left to take: the gift fades.</param>
    public void Float(float height, Action<FloatingGift> taken, Func<bool>? isOver = null)
    {
        this.isOver = isOver;
        pace = speed;
        Object.AnchoredPosition = new Vector2(Edge, height);
        button.Clicked.Add(this, () =>
        {
            if (isTaken) return;
            isTaken = true;
            taken(this);
        });
    }

    /// <summary>The gift rests for a moment and then leaps away. Nobody can take it any more.</summary>
    public void Leave()
    {
        Stop();
        isTaken = true;
        var way = new Vector2(Object.Parent!.Width * WidthsAway, 0);
        Object.MoveAnchoredTo(Object.AnchoredPosition - way, LeaveTime, LeaveDelay).With(Ease.QuintIn);
    }

    public void Stop() => pace = 0;

    /// <summary>
    /// The gift flies to a counter on the display, above everything else, and the counter's icon jumps.
    /// </summary>
    public void FlyTo(SceneObject counter)
    {
        Stop();
        Object.SetParent(MainSceneUIManager.Instance!.uiLayer);
        Object.ScaleTo(Small, FlyTime).With(Ease.BackIn);
        Object.MoveTo(counter.ToWorldPoint(new Vector3(counter.Rect.Center, 0)), FlyTime).With(Ease.QuadIn).Then(() =>
        {
            counter.LocalScale = new Vector3(Jump, Jump, 1);
            counter.ScaleTo(Vector3.One, JumpTime);
            Object.Destroy();
        });
    }

    protected override void OnFrame()
    {
        // The gift doesn't slide away from under a finger that holds it.
        if (button.State != PressState.Pressed)
            Object.AnchoredPosition -= new Vector2(pace * (float)Clock.Current.Delta, 0);
        if (Object.AnchoredPosition.X < -Edge) Object.Destroy();
        if (isTaken || isOver?.Invoke() != true) return;
        isTaken = true;
        Object.GetOrAdd<OpacityGroup>().FadeTo(0, FadeTime).Then(Object.Destroy);
    }

    private float Edge => (Object.Parent!.Width + Object.Width) / 2;
}
