namespace Quorvane.Game;

/// <summary>The pictures and animations of a room in all its states; null where it shows nothing.</summary>
public class RoomLook
{
    public SpriteDesign? interiorSprite, exteriorSprite, interiorDestroyedSprite, exteriorDestroyedSprite;
    public QVAnimation? interiorAnim, exteriorAnim, interiorActivateAnim, exteriorActivateAnim, interiorDestroyedAnim,
        exteriorDestroyedAnim;
}
