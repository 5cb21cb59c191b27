using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A value of a crew member that can be borrowed.</summary>
public sealed class AllianceRequestSelectionStat : Component
{
    public Image icon = null!;
    public Label nameText = null!;

    public void InitializeUI(SpriteDesign? sprite, string name, string value)
    {
        icon.SetImageSprite(sprite, nativeSize: false);
        nameText.Text = name.Translate().WithValue(value);
    }
}
