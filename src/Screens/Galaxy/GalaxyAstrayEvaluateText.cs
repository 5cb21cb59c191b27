using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Praise for a hit, or for an explored star: it rises and is gone.</summary>
public sealed class GalaxyAstrayEvaluateText : Component
{
    private const double Time = 1.2;
    private static readonly Vector3 Way = new(0, 24, 0);

    public Label astrayEvaluateText = null!;

    public void SetTextWithColor(string text, Color color)
    {
        astrayEvaluateText.Text = text;
        astrayEvaluateText.Color = color;
        astrayEvaluateText.FadeTo(0, Time / 2, Time / 2);
        Object.MoveLocalTo(Object.LocalPosition + Way, Time).With(Ease.QuadOut).Then(Object.Destroy);
    }
}
