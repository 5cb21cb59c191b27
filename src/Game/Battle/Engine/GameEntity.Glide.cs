using System.Numerics;

namespace Quorvane.Game;

/// <summary>Moves an entity smoothly to where a step has put it.</summary>
public abstract partial class GameEntity
{
    [NotState] private Vector2 placeToGo, placeSeen;
    [NotState] private bool hasAppeared = true;

    /// <summary>Shows the entity at its new place at once, without gliding there.</summary>
    public void Appear() => hasAppeared = true;

    /// <summary>Puts the entity back to where the last step has left it, before the next one runs.</summary>
    internal void EndGlide(bool isUnderWay)
    {
        placeSeen = Object.AnchoredPosition;
        if (isUnderWay && !hasAppeared) Object.AnchoredPosition = placeToGo;
    }

    /// <param name="hasStepped">True if a step has just put the entity at its goal: then it is drawn on its way there.
    /// Otherwise it goes on.</param>
    /// <param name="left">The part of the way that is still ahead, from 1 to 0.</param>
    internal void Glide(bool hasStepped, float left)
    {
        var place = Object.AnchoredPosition;
        if (hasStepped || hasAppeared) placeToGo = place;
        else placeSeen = place;
        if (!hasAppeared) Object.AnchoredPosition = placeToGo + (placeSeen - placeToGo) * left;
        hasAppeared = false;
    }
}
