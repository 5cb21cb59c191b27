namespace Quorvane.Game;

/// <summary>What one side gets or loses, by the currencies that a battle books.</summary>
internal sealed class BattleRewards
{
    public int Minerals, Gas, Vorazir, PowerScore, Supply, Score, XP;

    public QVResourceGroup[] Groups { get; private set; } = [];

    /// <summary>An empty text changes nothing.</summary>
    public void Read(string? text)
    {
        if (!string.IsNullOrEmpty(text)) Set(text);
    }

    /// <summary>An empty text means nothing at all.</summary>
    public void Set(string text)
    {
        Groups = [.. SharedManager.ParseRewardStrings(text)];
        (Minerals, Gas, Vorazir) = (Sum(CurrencyType.Mineral), Sum(CurrencyType.Gas), Sum(CurrencyType.Vorazir));
        (PowerScore, Supply, Score, XP) = (Sum(CurrencyType.PowerScore), Sum(CurrencyType.Supply), Sum(CurrencyType.Score), Sum(CurrencyType.XP));
    }

    private int Sum(CurrencyType type) => Groups.Where(g => g.resourceType == type).Sum(static g => g.quantity);
}
