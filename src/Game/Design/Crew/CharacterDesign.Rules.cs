using System.Globalization;

namespace Quorvane.Game;

/// <summary>One kind of crew member.</summary>
public partial class CharacterDesign
{
    /// <summary>
    /// The last id of the captains who are characters in their own right. Players begin with one of the later captains,
    /// who come in several looks.
    /// </summary>
    public const int LastCaptainId = 6;

    private Meaning<CharacterDesignMetadata> metadata;
    private Meaning<int[]> boostValues;

    public CharacterDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public CharacterDesign(int characterDesignId)
    {
        CharacterDesignId = characterDesignId;
        CharacterDesignName = Unknown.Name("Crew");
        Hp = 1;
        FinalHp = 1;
    }

    public CharacterDesign? RootCharacterDesign => Designs.Find<CharacterDesign>(RootCharacterDesignId);
    public SpriteDesign? ProfileSprite => Designs.Find<SpriteDesign>(ProfileSpriteId);
    public CollectionDesign? CollectionDesign => Designs.Find<CollectionDesign>(CollectionDesignId);
    public CharacterDesignMetadata? Metadata =>
        metadata.Of(MetadataString, QVJsonObject.Create<CharacterDesignMetadata>);
    public bool IsCaptain =>
        CharacterDesignId <= LastCaptainId || (Flags & (int)CharacterDesignFlagType.IsCaptain) != 0;
    public QVCharacterPart? PrimaryCharacterPart =>
        CharacterParts.Find(static p => p.IsPrimary) ?? CharacterParts.FirstOrDefault();

    /// <summary>The crew member's value in the premium currency.</summary>
    public int VorazirValue => Rarity switch
    {
        Rarity.Common => 20,
        Rarity.Elite => 100,
        Rarity.Unique => 300,
        Rarity.Epic => 1000,
        Rarity.Hero or Rarity.Special => 2800,
        Rarity.Legendary => 4500,
        _ => 0,
    };

    /// <summary>The boost for each boost level.</summary>
    public int[] BoostValues =>
        boostValues.Of(BoostValuesString, static text => text == null ? [] : text.Split(',').Select(Number).ToArray())!;
    public int MaxBoostLevel => BoostValues.Length;

    public QVResourceGroup ToResourceGroup() =>
        new() { resourceType = CurrencyType.Character, quantity = 1, resourceId = CharacterDesignId };

    /// <summary>
    /// Describes the ability with the strength of a crew member's stats, or with the first level's. In adventures
    /// some abilities are stronger.
    /// </summary>
    public string GetAbilityDescriptionString(bool adventure, QVCharacter.CharacterStats? stats) =>
        SharedManager.GetAbilityDescriptionString(SpecialAbilityType, adventure,
            stats == null ? SpecialAbilityArgument : stats.TrueABL * (adventure ? stats.modABL : 1));

    public SpriteDesign? GetSuperPowerSprite() =>
        SpriteDesign.ByKey(CharacterManager.AbilitySpriteKeyFromEnum(SpecialAbilityType))
        ?? SpriteDesign.ByKey("unknown_Item_icon");

    private static int Number(string piece) =>
        int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
