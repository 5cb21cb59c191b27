namespace Quorvane.Game;

/// <summary>The lines of the battle, with the two figures that stand opposite each other.</summary>
public sealed class AdventureBattleLines
{
    public CharacterAdventureEntity? playerSlotEntity { get; set; }

    /// <summary>The enemy in this line, from the latest wave that had one here.</summary>
    public CharacterAdventureEntity? enemySlotEntity { get; set; }
}
