namespace Quorvane.Game;

/// <summary>The panel where premium currency is bought.</summary>
public interface IBank
{
    /// <summary>Chooses the tab that sells it.</summary>
    void ShowPacks();
}
