using System.Collections.Frozen;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What each kind of item does for a crew member.</summary>
internal static class CrewEffects
{
    public delegate void Effect(Ask ask, QVMainCharacter member, ItemDesign design, int count);

    public static readonly FrozenDictionary<ItemSubType, Effect> All = new Dictionary<ItemSubType, Effect>
    {
        [ItemSubType.InstantXP] = static (_, member, design, count) => Trainings.Learn(member, checked(Math.Max(1, design.ModuleArgument) * count)),
        [ItemSubType.InstantTraining] = static (ask, member, design, _) =>
        {
            if (design.TrainingDesign is not { } training) return;
            foreach (var (stat, points) in Trainings.Draw(ask, member, training)) member.Improve(stat, points);
            Trainings.Learn(member, training.XpChance);
        },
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
}
