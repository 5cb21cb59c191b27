using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>In public, words of those who look after the game stand out: by the badges that only they have.</summary>
public sealed class PublicChatCell : ChatCell
{
    private static readonly Color Magenta = new(1, 0, 1);

    private const int Staff = 2429, Community = 12648;

    protected override void UpdateUI()
    {
        if (Row.UserSpriteId is Staff or Community) Speak(ColorHelper.colorPresets[ColorHelper.ColorPresets.Oskwell], Row.UserSpriteId == Staff ? Markup.Red : Magenta);
        else Speak();
    }
}
