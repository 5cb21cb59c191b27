namespace Quorvane.Game;

/// <summary>A menu over the scene, for players who want to leave or just to catch their breath.</summary>
public interface IEscapeMenu
{
    bool IsOpen();
    void Close();
}
