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
        Minerals = Sum(CurrencyType.Mineral);
        Gas = Sum(CurrencyType.Gas);
        Vorazir = Sum(CurrencyType.Vorazir);
        PowerScore = Sum(CurrencyType.PowerScore);
        Supply = Sum(CurrencyType.Supply);
        Score = Sum(CurrencyType.Score);
        XP = Sum(CurrencyType.XP);
    }

    private int Sum(CurrencyType type) => Groups.Where(g => g.resourceType == type).Sum(static g => g.quantity);
}
