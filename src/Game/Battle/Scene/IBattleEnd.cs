namespace Quorvane.Game;

/// <summary>Shows how a battle ended, what it brought, and hands it to the server.</summary>
public interface IBattleEnd
{
    static readonly IBattleEnd None = new Nobody();

    void ShowVictory() { }
    void ShowDefeat(bool showButtons) { }
    void ShowTimeout(bool showResults) { }
    void ShowEscape(bool showResults) { }

    /// <summary>Shows that the escape has failed.</summary>
    void ShowDefeatText() { }
    void AnimateExpText(int exp) { }
    void AnimateVictoryRewards(VictoryRewards rewards) { }
    void ShowChallengeResults() { }
    void SetChatUIState(bool on) { }
    void StartFinalizeBattle() { }
    void FinalizeBattle(QVBattle battle, string manualCommands) { }
    void EnableGameOverButton() { }

    /// <summary>Returns home, with a text that is shown on the way.</summary>
    void Leave(string message) { }

    private sealed class Nobody : IBattleEnd;
}
