/*
 * Sorts the room's rules into one list for each of three categories; ArrangeActions fills them
 * from RoomActions and has to run again after that list is replaced, as MapFrom does.
 */
namespace Quorvane.Game;

/// <summary>The rules by which a room acts on its own, sorted for the battle.</summary>
public partial class QVRoom
{
    public const string CONDITION_DEFINE_STRING = "CONDITION_DEFINE_STRING",
        ACTION_DEFINE_STRING = "ACTION_DEFINE_STRING";

    [NotXml] public List<BattleRule> targetActionList = [], setPowerActionList = [], setItemActionList = [];

    public void ArrangeActions()
    {
        // Rules with the same index keep their order, since OrderBy is stable.
        RoomActions = [.. RoomActions.OrderBy(static rule => rule.RoomActionIndex)];
        targetActionList = QVAIAction.OfCategory(RoomActions, ActionTypeCategory.Target);
        setPowerActionList = QVAIAction.OfCategory(RoomActions, ActionTypeCategory.SetPower);
        setItemActionList = QVAIAction.OfCategory(RoomActions, ActionTypeCategory.SetItem);
    }
}
