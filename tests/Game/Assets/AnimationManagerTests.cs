using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public class AnimationManagerTests
{
    [Fact]
    public void An_animation_with_0_among_its_pictures_blinks()
    {
        using var game = new TestGame();
        DesignTables.RegisterAll();
        DesignTables.Sprites.Update(new SpriteDesign { SpriteId = 1, SpriteKey = "white" });
        var light = new SceneObject("light");
        var image = light.Add<Image>();
        AnimationManager.AddAnimationToObject(light, new QVAnimation { AnimationSpriteIds = [1, 0], Duration = 20 });
        var seen = new List<bool>();
        for (var i = 0; i < 4; i++)
        {
            seen.Add(image.Sprite?.Texture != null);
            game.Frame(0.25);
        }
        Assert.Equal([true, false, true, false], seen);
    }
}
