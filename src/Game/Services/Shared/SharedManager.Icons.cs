namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>
    /// Pictures by the number of the <see cref="EnhancementType"/>; skills, which come after them, look like abilities.
    /// </summary>
    private static readonly string[] StatIcons =
    [
        "Unknown", "HP", "ATK", "PILOT", "REPAIR", "WEAPON", "SCI", "ENGINE", "STA", "ABILITY", "RST"
    ];

    private static LiveOps Today => SettingsManager.Instance.liveOps;

    public static SpriteDesign? GetStatSpriteIconByEnhanceType(EnhancementType type) =>
        SpriteDesign.ByKey(StatIconKey(type));

    /// <param name="characterProfile">A crew member's portrait in place of the figure.</param>
    /// <param name="productId">What a fleet's gift depends on.</param>
    public static SpriteDesign? GetCurrentSaleSprite(bool characterProfile, string productId) => Today.SaleType switch
    {
        SaleType.Character => characterProfile ? Designs.Find<CharacterDesign>(Today.SaleArgument)?.ProfileSprite
            : Designs.Find<CharacterDesign>(Today.SaleArgument)?.PrimaryCharacterPart?.StandardSprite,
        SaleType.Bonus => SpriteDesign.ByKey("iconCash"),
        SaleType.Room => Designs.Find<RoomDesign>(Today.SaleArgument)?.LogoSprite,
        SaleType.FleetGift when !string.IsNullOrWhiteSpace(Today.SaleRewardString) =>
            Today.GoodsWith(productId)?.GetSpriteForReward() ?? SpriteDesign.ByKey("unknown_Item_icon"),
        SaleType.Item or SaleType.FleetGift => Designs.Find<ItemDesign>(Today.SaleArgument)?.ImageSprite,
        _ => null,
    };

    private static string StatIconKey(EnhancementType type) =>
        $"Training_{StatIcons.ElementAtOrDefault((int)type) ?? "ABILITY"}_icon";
}
