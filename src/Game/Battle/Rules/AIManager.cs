namespace Quorvane.Game;

/// <summary>The rules by which rooms and crew members act on their own, and those that the player has copied.</summary>
public partial class AIManager : SingletonManager<AIManager>
{
    /// <summary>The bits of a condition's availability.</summary>
    private const int ForRooms = 1, ForCrew = 2;

    /// <summary>The crew member whose rules were copied. A paste takes its rules as they are then.</summary>
    public QVCharacter? CopiedQVCharacter { get; set; }
    public QVRoom? CopiedQVRoom { get; set; }

    /// <summary>The book whose rules were copied. It takes precedence over a crew member or a room.</summary>
    public QVItem? CopiedItem { get; set; }

    public bool HasCopiedAI => CopiedQVCharacter != null || CopiedQVRoom != null || CopiedItem != null;

    /// <summary>Looks the copied owner up in the new data. One aboard another ship can't be pasted here.</summary>
    public override void PlayerDataArrived()
    {
        var ship = ShipManager.Instance.PlayerShip;
        if (CopiedQVRoom is { } room) CopiedQVRoom = ship?.GetRoomByRoomId(room.RoomId);
        if (CopiedItem is { } book) CopiedItem = ship?.GetItemByItemId(book.ItemId);
        if (CopiedQVCharacter is { } member)
            CopiedQVCharacter = ship?.Characters.FirstOrDefault(other => other.CharacterId == member.CharacterId);
    }

    public static ConditionTypeDesign? GetConditionTypeByID(int id) => Designs.Find<ConditionTypeDesign>(id);
    public static ActionTypeDesign? GetActionTypeByID(int id) => Designs.Find<ActionTypeDesign>(id);
    public static List<ConditionTypeDesign> GetConditionTypeList() => [.. Designs.All<ConditionTypeDesign>()];
    public static List<ActionTypeDesign> GetActionTypeList() => [.. Designs.All<ActionTypeDesign>()];

    public void CopyCharacterActions(QVCharacter character)
    {
        CopiedQVCharacter = character;
        CopiedItem = null;
    }

    public void CopyRoomActions(QVRoom room)
    {
        CopiedQVRoom = room;
        CopiedItem = null;
    }

    public void CopyAIBookItem(QVItem item) => CopiedItem = item;

    /// <summary>Whether there is any condition on this subject that a room or crew member could use.</summary>
    public static bool AreConditionsAvailable(RoomType roomType, AIEntityType entityType,
        ConditionTypeCategory category, ConditionTypeParameter parameter)
    {
        // Deployed units are counted per room type.
        var dependsOnRoom = parameter == ConditionTypeParameter.DeployCount && roomType != RoomType.None;
        return Designs.All<ConditionTypeDesign>().Any(condition => condition.ConditionTypeCategory == category
            && condition.ConditionTypeParameter == parameter
            && (!dependsOnRoom || condition.RoomType == roomType) && IsFor(condition, entityType));
    }

    public static bool IsFor(ConditionTypeDesign condition, AIEntityType entityType) =>
        condition.IsAvailable && entityType != AIEntityType.None
        && (condition.ConditionTypeAvailability & (entityType == AIEntityType.Room ? ForRooms : ForCrew)) != 0;
}
