using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>In a list the row of the player, or of the player's fleet, is dark green with a bright edge.</summary>
internal static class OwnRow
{
    private static readonly Color Own = new(6 / 255f, 1, 59 / 255f);

    public static void ShowAsOwn(this Image row, bool isOwn)
    {
        row.Sprite = Sprites.Current.Find(isOwn ? "cell.own" : "cell");
        row.Color = isOwn ? Own : Color.White;
    }
}
