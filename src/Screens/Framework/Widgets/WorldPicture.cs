using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Gives its image a picture of the world by its key, which a template can't
/// name as its sprite: <c>with="WorldPicture" worldKey="space.ember"</c>.
/// </summary>
public sealed class WorldPicture : Component
{
    public string worldKey = "";

    protected override void OnCreated()
    {
        if (worldKey.Length > 0) Get<Image>()!.SetImageSprite(SpriteDesign.ByKey(worldKey));
    }
}
