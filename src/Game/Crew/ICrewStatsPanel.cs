namespace Quorvane.Game;

/// <summary>The small panel with a crew member's numbers.</summary>
public interface ICrewStatsPanel
{
    void Show(CharacterEntity entity, Action closeAction);
}
