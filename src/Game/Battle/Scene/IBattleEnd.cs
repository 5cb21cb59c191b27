namespace Quorvane.Game;

/// <summary>Shows how a battle ended, what it brought, and hands it to the server.</summary>
public interface IBattleEnd
{
    static readonly IBattleEnd None = new Nobody();

    void ShowVictory() { }
    void ShowDefeat(bool showButtons) { }
    void ShowTimeout(bool showResults) { }
    void ShowEscape(bool showResults) { }

    /// <summary>The escape has failed.</summary>
    void ShowDefeatText() { }
    void AnimateExpText(int exp) { }
    void AnimateVictoryRewards(VictoryRewards rewards) { }
    void ShowChallengeResults() { }
    void SetChatUIState(bool on) { }
    void StartFinalizeBattle() { }
    void FinalizeBattle(QVBattle battle, string manualCommands) { }
    void EnableGameOverButton() { }

    /// <summary>Back home, with a text for the way.</summary>
    void Leave(string message) { }

    private sealed class Nobody : IBattleEnd;
}
