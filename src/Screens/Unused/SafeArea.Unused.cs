using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gets the part of the window that is free of notches and bars, whenever it changes.</summary>
public abstract class SafeArea : Component
{
    private (Rect Area, Vector2 Window, float Scale)? last;

    /// <summary>Gets the free part in window pixels.</summary>
    public abstract void ApplySafeArea(Rect area);

    public void Refresh()
    {
        var now = (DeviceScreen.SafeArea, Engine.Screen.Current.Size, Scale);
        if (last == now) return;
        last = now;
        ApplySafeArea(now.SafeArea);
    }

    /// <summary>Window pixels for a unit.</summary>
    protected float Scale => Canvas.RootOf(Object)?.ScaleFactor ?? 1;

    protected static Vector2 Window => Engine.Screen.Current.Size;

    protected override void OnCreated() => Refresh();
    protected override void OnFrame() => Refresh();
}

/// <summary>Fits its element into the free part of the window.</summary>
public class QVSSafeArea : SafeArea
{
    public bool ConformX = true;
    public bool ConformY = true;

    public override void ApplySafeArea(Rect area)
    {
        area = Conformed(area);
        if (Window.X < 1 || Window.Y < 1) return;
        var min = new Vector2(area.X, area.Y) / Window;
        var max = new Vector2(area.XMax, area.YMax) / Window;
        if (min is { X: >= 0, Y: >= 0 } && max is { X: >= 0, Y: >= 0 }) Object.SetAnchors(min, max);
        LogArea(area);
    }

    protected Rect Conformed(Rect area)
    {
        if (!ConformX) area = area with { X = 0, Width = Window.X };
        if (!ConformY) area = area with { Y = 0, Height = Window.Y };
        return area;
    }

    protected void LogArea(Rect area) => QVSDebug.Log(FormattableString.Invariant(
        $"New safe area applied to {Object.Name}: x={area.X}, y={area.Y}, w={area.Width}, h={area.Height} on full extents w={Window.X}, h={Window.Y}"));
}

/// <summary>Reaches out over the margins that its parent leaves free, as backgrounds do.</summary>
public sealed class QVSInvertedSafeArea : QVSSafeArea
{
    public bool InverseTop;
    public bool InverseBottom;
    public bool InverseLeft;
    public bool InverseRight;

    public override void ApplySafeArea(Rect area)
    {
        area = Conformed(area);
        if (area.Size == Window) Object.TopBotRightLeft(0);
        if (InverseLeft) Object.Left(-Math.Max(0, area.X) / Scale);
        if (InverseRight) Object.Right(-MathF.Abs(Window.X - area.XMax) / Scale);
        if (InverseBottom) Object.Bottom(-Math.Max(0, area.Y) / Scale);
        if (InverseTop) Object.Top(-MathF.Abs(Window.Y - area.YMax) / Scale);
        LogArea(area);
    }
}

/// <summary>Gives a group a padding that keeps its children in the free part of the window.</summary>
public sealed class SafeAreaPadding : SafeArea
{
    public LayoutGroup? layoutGroup;
    public Edges extraPadding;
    public bool ConformLeft = true;
    public bool ConformTop = true;
    public bool ConformRight = true;
    public bool ConformBottom = true;

    public override void ApplySafeArea(Rect area)
    {
        if (!layoutGroup.IsAlive()) return;
        var now = layoutGroup.Padding;
        layoutGroup.Padding = new Edges(
            ConformLeft ? extraPadding.Left + Units(area.X) : now.Left,
            ConformBottom ? extraPadding.Bottom + Units(area.Y) : now.Bottom,
            ConformRight ? extraPadding.Right + Units(Window.X - area.XMax) : now.Right,
            ConformTop ? extraPadding.Top + Units(Window.Y - area.YMax) : now.Top);
    }

    private int Units(float pixels) => (int)(pixels / Scale);
}
