namespace Quorvane.Game;

/// <summary>The refund for crew that is sent away right after the draw.</summary>
public static class CrewRefund
{
    public static QVResourceGroup Of(Rarity rarity) => rarity switch
    {
        Rarity.Legendary => new(CurrencyType.Vorazir, 100),
        >= Rarity.Epic => new(CurrencyType.Vorazir, 25),
        _ => new(CurrencyType.Mineral, 100, QVResourceGroup.MineralItemDesignId),
    };
}
