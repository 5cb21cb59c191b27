using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A small card: icon, caption, name; a tap explains it.</summary>
public sealed class InfoCard : Component
{
    public Image icon = null!;
    public Label nameText = null!;

    public void Show(SpriteDesign? sprite, string name, Color color)
    {
        icon.Enabled = sprite != null;
        icon.SetImageSprite(sprite);
        (nameText.Text, nameText.Color) = (name, color);
    }
}
