namespace Quorvane.Game;

/// <summary>The controls of a replay, as the battle uses them.</summary>
public interface IBattleReplay
{
    static readonly IBattleReplay None = new Nobody();

    /// <summary>Starts the next battle that is to be compared with the server's.</summary>
    void NextSyncTestBattle() { }
    void ShowUnpauseButton() { }

    /// <summary>Keeps the options open when the replay has ended.</summary>
    void KeepOptionsShown() { }

    private sealed class Nobody : IBattleReplay;
}
