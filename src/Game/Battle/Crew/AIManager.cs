namespace Quorvane.Game;

/// <summary>The rules by which rooms and crew members act on their own.</summary>
public partial class AIManager : SingletonManager<AIManager>
{
    public static ConditionTypeDesign? GetConditionTypeByID(int id) => DesignTables.ConditionTypes.Find(id);
    public static ActionTypeDesign? GetActionTypeByID(int id) => DesignTables.ActionTypes.Find(id);
}
