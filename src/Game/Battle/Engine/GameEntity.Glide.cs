using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>On the way to where a step has put it.</summary>
public abstract partial class GameEntity
{
    [NotState] private Vector2 placeToGo, placeSeen;
    [NotState] private bool hasAppeared = true;

    /// <summary>It was sent elsewhere, and is seen there at once.</summary>
    public void Appear() => hasAppeared = true;

    /// <summary>Steps find it where the last one has left it.</summary>
    internal void EndGlide(bool isUnderWay)
    {
        placeSeen = Object.AnchoredPosition;
        if (isUnderWay && !hasAppeared) Object.AnchoredPosition = placeToGo;
    }

    /// <param name="hasStepped">It stands at its goal, and is to go back; otherwise it goes on.</param>
    /// <param name="left">Of the way from where it was seen.</param>
    internal void Glide(bool hasStepped, float left)
    {
        var place = Object.AnchoredPosition;
        if (hasStepped || hasAppeared) placeToGo = place;
        else placeSeen = place;
        if (!hasAppeared) Object.AnchoredPosition = placeToGo + (placeSeen - placeToGo) * left;
        hasAppeared = false;
    }
}
