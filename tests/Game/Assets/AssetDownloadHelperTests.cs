using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public class AssetDownloadHelperTests
{
    [Fact]
    public void A_recipe_that_leads_back_to_its_own_item_causes_no_endless_loop()
    {
        using var game = new TestGame();
        DesignTables.RegisterAll();
        foreach (var id in (int[])[1, 2])
        {
            DesignTables.Sprites.Update(new SpriteDesign { SpriteId = id, ImageFileId = 10 + id });
            DesignTables.ItemDesigns.Update(new ItemDesign
            {
                ItemDesignId = id, ImageSpriteId = id, SoundFileId = 20 + id, IngredientsString = $"item:{3 - id}x1"
            });
        }
        var ids = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(ids, DesignTables.ItemDesigns.Find(1));
        Assert.Equal([11, 12, 21, 22], ids.Order());
    }
}
