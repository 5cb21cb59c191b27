using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room's look outside a ship: in the shop, in menus and lists.</summary>
public partial class RoomPrefab
{
    public RoomDesign? roomDesign;
    public QVAnimation? interiorAnim, interiorActivateAnim;
    public int minimumLevel;

    /// <summary>The size in cells.</summary>
    public int rows, columns;
    public int raceId;
    public SceneObject? container, room;
    public SceneObject?[] door = new SceneObject?[2];
    public SceneObject? frame, logo, text;
    public List<SceneObject> hpBars = [];
    public CategoryType category;
    public SpriteDesign? exteriorSprite, exteriorDestroyedSprite, interiorDestroyedSprite;
    public double constructionTime;

    /// <summary>Destroys all that is shown.</summary>
    public void DestroyAll()
    {
        rows = 0;
        columns = 0;
        constructionTime = 0;
        category = default;
        roomDesign = null;
        interiorAnim = null;
        exteriorSprite = null;
        if (container.IsAlive()) container.Destroy();
        hpBars.Clear();
    }

    /// <summary>Lets its images draw without the ship's colours.</summary>
    public void UnassignMaterials()
    {
        if (!container.IsAlive()) return;
        foreach (var image in container.GetAll<Image>(includeInactive: false)) image.Material = null;
    }
}
