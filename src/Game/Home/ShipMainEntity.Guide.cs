namespace Quorvane.Game;

public partial class ShipMainEntity
{
    /// <summary>Marks the rooms or the crew to which the guide leads the player.</summary>
    public void AddGuideObjects()
    {
        foreach (var room in roomEntities)
            GuideObject.Mark(room.Object, GuideEvent.RoomSelected, GuideController.Instance.LeadsTo(room));
        foreach (var crew in characterEntities)
            GuideObject.Mark(crew.container, GuideEvent.CrewSelected, GuideController.Instance.LeadsTo(crew));
    }
}
