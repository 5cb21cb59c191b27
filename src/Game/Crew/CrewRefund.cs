namespace Quorvane.Game;

/// <summary>What the crew member that was drawn last is worth when it is sent away.</summary>
public static class CrewRefund
{
    public static QVResourceGroup Of(Rarity rarity) => rarity switch
    {
        Rarity.Legendary => new(CurrencyType.Vorazir, 100),
        >= Rarity.Epic => new(CurrencyType.Vorazir, 25),
        _ => new(CurrencyType.Mineral, 100, QVResourceGroup.MineralItemDesignId),
    };
}
