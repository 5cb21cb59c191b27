namespace Quorvane.Game;

/// <summary>Who stands opposite whom.</summary>
public sealed class AdventureBattleLines
{
    public CharacterAdventureEntity? playerSlotEntity { get; set; }

    /// <summary>Of the latest wave that had somebody here.</summary>
    public CharacterAdventureEntity? enemySlotEntity { get; set; }
}
