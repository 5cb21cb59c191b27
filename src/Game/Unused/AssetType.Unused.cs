/*
 * Lists kinds of asset; None is 0 and so the default.
 */
namespace Quorvane.Game;

public enum AssetType
{
    None, EngineMaterial, EngineModel, Sprite, Sound, Texture,
}
