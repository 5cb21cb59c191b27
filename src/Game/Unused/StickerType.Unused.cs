/*
 * Tells two kinds of sticker apart; Character is 0, the default.
 */
namespace Quorvane.Game;

public enum StickerType
{
    Character, ItemSticker,
}
