namespace Quorvane.Game;

/// <summary>What a watched battle asks of its controls.</summary>
public interface IBattleReplay
{
    static readonly IBattleReplay None = new Nobody();

    /// <summary>The next battle to compare with the server's.</summary>
    void NextSyncTestBattle() { }
    void ShowUnpauseButton() { }

    /// <summary>The options outlive the controls around them.</summary>
    void KeepOptionsShown() { }

    private sealed class Nobody : IBattleReplay;
}
