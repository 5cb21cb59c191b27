/*
 * Maps an item's sub type to the change it makes on one crew member. UseActions.Consume looks the
 * effect up here, takes the items off their stack, runs the effect and then saves the member. The
 * effects therefore change the member in memory only and leave saving to their caller. A sub type
 * without an entry is refused there before anything is spent.
 */
using System.Collections.Frozen;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The effect of each kind of item on a crew member.</summary>
internal static class CrewEffects
{
    /// <summary>
    /// Consume lets a count other than 1 through only for experience books, so the other effects
    /// ignore it.
    /// </summary>
    public delegate void Effect(Ask ask, QVMainCharacter member, ItemDesign design, int count);

    /// <summary>
    /// A ModuleArgument of 0 counts as 1 for InstantXP: five such books teach 5 points, and five
    /// with an argument of 20 teach 100. An overflow throws instead of wrapping round to a negative
    /// amount.
    /// </summary>
    public static readonly FrozenDictionary<ItemSubType, Effect> All = new Dictionary<ItemSubType, Effect>
    {
        [ItemSubType.InstantXP] = static (_, member, design, count) =>
            Trainings.Learn(member, checked(Math.Max(1, design.ModuleArgument) * count)),
        [ItemSubType.InstantTraining] = static (ask, member, design, _) =>
        {
            if (design.TrainingDesign is not { } training) return;
            foreach (var (stat, points) in Trainings.Draw(ask, member, training)) member.Improve(stat, points);
            Trainings.Learn(member, training.XpChance);
        },
        [ItemSubType.ReduceFatigue] = static (_, member, design, _) =>
            member.Fatigue = Math.Max(0, member.Fatigue - (int)design.EnhancementValue),
        [ItemSubType.ReducePrestige] = static (_, member, design, _) =>
            member.AvailableDate = member.AvailableDate.AddSeconds(-design.EnhancementValue),
        [ItemSubType.ResetTraining] = static (_, member, _, _) =>
        {
            member.HpImprovement = 0;
            member.AttackImprovement = 0;
            member.RepairImprovement = 0;
            member.AbilityImprovement = 0;
            member.StaminaImprovement = 0;
            member.PilotImprovement = 0;
            member.ScienceImprovement = 0;
            member.EngineImprovement = 0;
            member.WeaponImprovement = 0;
        },
        [ItemSubType.SpecialCRISPR] = static (_, member, _, _) => member.BoostLevel++,
    }.ToFrozenDictionary();
}
