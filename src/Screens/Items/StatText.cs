using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How an item's enhancement is written: "+1.5", "+6%".</summary>
internal static class StatText
{
    public static string Value(EnhancementType type, double value) =>
        "+" + value.ToString("##.##", LocalizationStringExtension.NumberCulture)
        + (type == EnhancementType.Ability ? "%" : "");

    /// <summary>The short name before the value.</summary>
    public static string Named(EnhancementType type, double value) => $"{type.ToShortString()} {Value(type, value)}";

    /// <summary>A turret's attack is kept in hundredths.</summary>
    public static double EnhancementOf(ItemDesign design) =>
        design is { ModuleType: ModuleType.Turret, EnhancementType: EnhancementType.Attack }
            ? design.EnhancementValue / 100
            : design.EnhancementValue;
}
