/*
 * Names the kinds of file, with the general File as the zero default.
 */
namespace Quorvane.Game;

public enum FileType
{
    File, Sprite, TextureAtlas, Sound, AssetBundle,
}
