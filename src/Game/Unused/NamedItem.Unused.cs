namespace Quorvane.Game;

/// <summary>An item that a text names, as <see cref="IngredientHelper"/> reads it.</summary>
/// <param name="Design">Null if the tables don't hold it.</param>
public readonly record struct NamedItem(ItemDesign? Design, int Quantity, EnhancementType Bonus = EnhancementType.None,
    double BonusValue = 0);
