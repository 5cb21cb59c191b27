using System.Collections.Frozen;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What each kind of item does for a crew member.</summary>
internal static class CrewEffects
{
    public delegate void Effect(Ask ask, QVMainCharacter member, ItemDesign design, int count);

    public static readonly FrozenDictionary<ItemSubType, Effect> All = new Dictionary<ItemSubType, Effect>
    {
        [ItemSubType.InstantXP] = static (_, member, design, count) =>
            member.Xp = Math.Min(checked(member.Xp + Math.Max(1, design.ModuleArgument) * count), CharacterManager.GetXPRequired(CharacterManager.MAX_CHARACTER_LEVEL, member.CharacterDesign?.Rarity ?? Rarity.Common)),
        [ItemSubType.InstantTraining] = Train,
        [ItemSubType.ReduceFatigue] = static (_, member, design, _) => member.Fatigue = Math.Max(0, member.Fatigue - (int)design.EnhancementValue),
        [ItemSubType.ReducePrestige] = static (_, member, design, _) => member.AvailableDate = member.AvailableDate.AddSeconds(-design.EnhancementValue),
        [ItemSubType.ResetTraining] = static (_, member, _, _) =>
        {
            (member.HpImprovement, member.AttackImprovement, member.RepairImprovement) = (0, 0, 0);
            (member.AbilityImprovement, member.StaminaImprovement, member.PilotImprovement) = (0, 0, 0);
            (member.ScienceImprovement, member.EngineImprovement, member.WeaponImprovement) = (0, 0, 0);
        },
        [ItemSubType.SpecialCRISPR] = static (_, member, _, _) => member.BoostLevel++,
    }.ToFrozenDictionary();

    /// <summary>Between the least and the most that the training promises, never beyond what the crew member can still learn.</summary>
    private static void Train(Ask ask, QVMainCharacter member, ItemDesign design, int count)
    {
        if (design.TrainingDesign is not { } training) return;
        foreach (var stat in Enum.GetValues<EnhancementType>())
        {
            var least = 0;
            var most = SharedManager.CalculateTrainingStatGain(member, training, stat, ref least);
            if (most < 1) continue;
            var gained = Math.Min(ask.Random.Next(Math.Min(least, most), most + 1), member.TotalTrainingCapacity - member.TrainingUsed);
            if (gained > 0) member.Improve(Enum.Parse<TrainingStat>(stat.ToString()), gained);
        }
    }
}
