/*
 * Contract for a panel that applies an item to a target and reports its closing with a flag.
 */
namespace Quorvane.Game;

public interface IAIItemPanel
{
    void ShowAIItemPanel(QVItem item, GameEntity? newTargetEntity, int newTargetId, AIEntityType entityType,
        Action<bool> newCloseAction);
    void HidePanel(bool pasted);
    bool IsOpen();
}
