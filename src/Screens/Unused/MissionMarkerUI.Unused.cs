/*
 * Hands a marker's sprite to its image without asking for the sprite's native size.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A marker's picture, small.</summary>
public sealed class MissionMarkerUI : Component
{
    public Image icon = null!;

    public void UpdateUI(QVSystemMarker marker) => icon.SetImageSprite(marker.IconSprite, nativeSize: false);
}
