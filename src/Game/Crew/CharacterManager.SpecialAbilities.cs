namespace Quorvane.Game;

public sealed partial class CharacterManager
{
    /// <summary>The names of special abilities, by the number of their <see cref="SpecialAbilityType"/>.</summary>
    public static readonly IReadOnlyList<string> specialAbilityNames =
    [
        "None", "First Aid", "Healing Rain", "Rush Command", "System Hack", "Urgent Repair", "Ultra Dismantle", "Lethal Gas",
        "Critical Attack", "Arson", "Teleport", "Cryo Blast", "Blaze Walk", "", "", "", "", "Phase Shift", "Stasis Shield",
        "Bloodlust", "Poison Gas", "Purification", "Kamikaze", "Gifted", "Poison Blast",
    ];
}
