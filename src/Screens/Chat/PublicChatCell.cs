using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// In public, messages from the staff stand out: the server, or a badge that only they have, says who they are.
/// </summary>
public sealed class PublicChatCell : ChatCell
{
    private static readonly Color Magenta = new(1, 0, 1);

    private const int CommunityIcon = 12648;

    protected override void UpdateUI()
    {
        if (Row.UserType == UserType.Administrator || Row.UserSpriteId == QVUser.StaffIcon) StandOut(Markup.Red);
        else if (Row.UserType == UserType.UserTypeCommunityManager || Row.UserSpriteId == CommunityIcon)
            StandOut(Magenta);
        else Speak();

        void StandOut(Color name) => Speak(ColorHelper.colorPresets[ColorHelper.ColorPresets.Oskwell], name);
    }
}
