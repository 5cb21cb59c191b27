namespace Quorvane.Game;

/// <summary>Everything one side gains or loses in a battle, by currency.</summary>
internal sealed class BattleRewards
{
    public int Minerals, Gas, Vorazir, PowerScore, Supply, Score, XP;

    public QVResourceGroup[] Groups { get; private set; } = [];

    /// <summary>Replaces all rewards with the ones in a text, unless it is empty.</summary>
    public void Read(string? text)
    {
        if (!string.IsNullOrEmpty(text)) Set(text);
    }

    /// <summary>Replaces all rewards with the ones in a text. An empty text removes them all.</summary>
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
