using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Crosses the window from the right, until it is taken.</summary>
public sealed class FloatingGift : Component
{
    private const float Hurry = 12;
    private const double Fades = 0.5, JumpTime = 0.2;
    private const float Jump = 1.5f;

    private float pace;
    private bool isTaken;
    private Func<bool>? isOver;

    /// <summary>Units a second.</summary>
    public float speed;

    public Button button = null!;

    /// <param name="height">Above the middle of the window.</param>
    /// <param name="isOver">Once it holds there is nothing more to take: the gift fades.</param>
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

    /// <summary>Sends the gift away quickly.</summary>
    public void Leave() => pace = speed * Hurry;

    public void Stop() => pace = 0;

    /// <summary>The gift flies to a counter of the display, above all else, and the counter's sign jumps.</summary>
    public void FlyTo(SceneObject counter)
    {
        Stop();
        Object.SetParent(MainSceneUIManager.Instance!.uiLayer);
        var flight = Object.Add<FloatTargetAnimate>();
        flight.targetAnimate = counter;
        flight.Delay = 0.01;
        flight.Arrived = () =>
        {
            counter.LocalScale = new Vector3(Jump, Jump, 1);
            counter.ScaleTo(Vector3.One, JumpTime);
        };
    }

    protected override void OnFrame()
    {
        // The gift doesn't slide away from under a finger that holds it.
        if (button.State != PressState.Pressed)
            Object.AnchoredPosition -= new Vector2(pace * (float)Clock.Current.Delta, 0);
        if (Object.AnchoredPosition.X < -Edge) Object.Destroy();
        if (isTaken || isOver?.Invoke() != true) return;
        isTaken = true;
        Object.GetOrAdd<OpacityGroup>().FadeTo(0, Fades).Then(Object.Destroy);
    }

    private float Edge => (Object.Parent!.Width + Object.Width) / 2;
}
