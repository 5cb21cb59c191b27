/*
 * Works out a crew member's stats on each read, from the design, level, training and items of the
 * QVCharacter that owns it. The only state held here is what a battle adds: a temp amount and a
 * mod factor for each stat. The AtLvl methods give the value without these two, and the properties
 * then add the first and multiply by the second. Battle code reaches the pair by EnhancementType,
 * through Add and ModifyStatsFromEnhancementType.
 */
namespace Quorvane.Game;

public partial class QVCharacter
{
    /// <summary>
    /// What a crew member can do at its level, with its training, its equipment, and what a battle has added. Nothing
    /// is kept: a change to any of them shows at once.
    /// </summary>
    [StepState]
    public class CharacterStats(QVCharacter _qvCharacter)
    {
        /// <summary>
        /// Factors multiply each other, so one that reached 0 could never rise again; this floor
        /// prevents that.
        /// </summary>
        private const double MinModifier = 0.1;

        /// <summary>
        /// Flat amounts, added before the factor is applied. They may be negative, and nothing here
        /// limits them.
        /// </summary>
        public double tempHP, tempATK, tempRPR, tempPLT, tempWPN, tempSCI, tempENG, tempABL, tempSTA, tempRST;
        /// <summary>
        /// Factors start at 1, which leaves a stat unchanged.
        /// </summary>
        public double modHP = 1, modATK = 1, modRPR = 1, modPLT = 1, modWPN = 1, modSCI = 1, modENG = 1, modABL = 1,
            modSTA = 1, modRST = 1;

        /// <summary>
        /// The factor also scales the flat bonus: 5 at this level, 3 from a bonus and a factor of
        /// 1.5 give (5 + 3) * 1.5 = 12.
        /// </summary>
        public double HP => (HPAtLvl(Level) + tempHP) * modHP;
        public double ATK => (ATKAtLvl(Level) + tempATK) * modATK;
        public double RPR => (RPRAtLvl(Level) + tempRPR) * modRPR;
        public double PLT => (PLTAtLvl(Level) + tempPLT) * modPLT;
        public double SCI => (SCIAtLvl(Level) + tempSCI) * modSCI;
        public double ENG => (ENGAtLvl(Level) + tempENG) * modENG;
        public double WPN => (WPNAtLvl(Level) + tempWPN) * modWPN;
        /// <summary>
        /// The battle bonus is added even where the ability's level requirement isn't met.
        /// </summary>
        public double ABL => (ABLAtLvl(Level, ignoreLevelReq: false) + tempABL) * modABL;
        /// <summary>
        /// Level and design play no part here. The sum stays fractional until the factor has been
        /// applied, and only then becomes a whole number.
        /// </summary>
        public int STA =>
            BattleMath.ToInt((Items(EnhancementType.Stamina) + _qvCharacter.StaminaImprovement + tempSTA) * modSTA);
        /// <summary>
        /// Like stamina, this doesn't grow with level, but it keeps its fraction.
        /// </summary>
        public double RST => (Items(EnhancementType.FireResistance) + _qvCharacter.FireResistance + tempRST) * modRST;

        /// <summary>The power of the special ability, even below the level from which it works.</summary>
        public double TrueABL => ABLAtLvl(Level, ignoreLevelReq: true);

        /// <summary>In hundredths.</summary>
        public double BigABL => BattleMath.RoundTo(ABL * 100, 10, MidpointRounding.AwayFromZero);

        private int Level => _qvCharacter.Level;
        private CharacterDesign? Design => _qvCharacter.CharacterDesign;

        /// <summary>An egg has hardly any.</summary>
        public double HPAtLvl(int level) => _qvCharacter.IsAvailable
            ? At(level, Design?.Hp, Design?.FinalHp, _qvCharacter.HpImprovement, EnhancementType.Hp, digits: 0)
            : (int)(Design?.Rarity ?? 0) + 1;

        /// <summary>
        /// Any level can be asked for, but training and items are those of today, and battle values
        /// are left out.
        /// </summary>
        public double ATKAtLvl(int level) =>
            At(level, Design?.Attack, Design?.FinalAttack, _qvCharacter.AttackImprovement, EnhancementType.Attack);
        public double PLTAtLvl(int level) =>
            At(level, Design?.Pilot, Design?.FinalPilot, _qvCharacter.PilotImprovement, EnhancementType.Pilot);
        public double RPRAtLvl(int level) =>
            At(level, Design?.Repair, Design?.FinalRepair, _qvCharacter.RepairImprovement, EnhancementType.Repair);
        public double ENGAtLvl(int level) =>
            At(level, Design?.Engine, Design?.FinalEngine, _qvCharacter.EngineImprovement, EnhancementType.Engine);
        public double SCIAtLvl(int level) =>
            At(level, Design?.Science, Design?.FinalScience, _qvCharacter.ScienceImprovement, EnhancementType.Science);
        public double WPNAtLvl(int level) =>
            At(level, Design?.Weapon, Design?.FinalWeapon, _qvCharacter.WeaponImprovement, EnhancementType.Weapon);

        /// <summary>
        /// Items go into the power calculation itself, where the other stats add them to its
        /// result.
        /// </summary>
        public double ABLAtLvl(int level, bool ignoreLevelReq) =>
            _qvCharacter.GetSpecialAbilityPowerArgumentForLevel(level, Items(EnhancementType.Ability), ignoreLevelReq);

        /// <summary>The stat by its name in rooms and items; 0 for anything else.</summary>
        public double GetStatsFromEnhancementType(EnhancementType type) => type switch
        {
            EnhancementType.Hp => HP,
            EnhancementType.Attack => ATK,
            EnhancementType.Pilot => PLT,
            EnhancementType.Repair => RPR,
            EnhancementType.Weapon => WPN,
            EnhancementType.Science => SCI,
            EnhancementType.Engine => ENG,
            EnhancementType.Stamina => STA,
            EnhancementType.Ability => ABL,
            EnhancementType.FireResistance => RST,
            _ => 0,
        };

        /// <summary>Changes one of the values; <see cref="EnhancementType.None"/> changes them all.</summary>
        public void ModifyStatsFromEnhancementType(EnhancementType type, double modifier)
        {
            if (type == EnhancementType.None)
            {
                // Relies on the enum running without gaps from Hp to FireResistance. None lies
                // outside that range, so the inner calls don't come back here.
                for (var one = EnhancementType.Hp; one <= EnhancementType.FireResistance; one++)
                    ModifyStatsFromEnhancementType(one, modifier);
                return;
            }
            // The floor applies to the running product: four halvings give 0.5, 0.25, 0.125 and
            // then 0.1, not 0.0625. Four doublings after that end at 1.6, so an inverse factor
            // doesn't restore a stat that has hit the floor. Types past FireResistance are
            // ignored; without the check they would change fire resistance.
            if (type <= EnhancementType.FireResistance)
                Modifier(type) = Math.Max(MinModifier, Modifier(type) * modifier);
        }

        internal void Add(EnhancementType type, double amount)
        {
            // None is ignored here and doesn't mean all stats, as it does for factors.
            if (type is > EnhancementType.None and <= EnhancementType.FireResistance) Bonus(type) += amount;
        }

        /// <summary>
        /// Without a design, both ends of the growth count as 0, so only training and items are
        /// left. Items are added after the level calculation, so digits has no effect on them.
        /// </summary>
        private double At(int level, double? basic, double? final, int trained, EnhancementType type, int digits = 1) =>
            _qvCharacter.GetStatForLevel(level, basic ?? 0, final ?? 0, trained, digits) + Items(type);

        private double Items(EnhancementType type) => _qvCharacter.GetItemEnhancementValue(type);

        /// <summary>
        /// Returns the field itself by reference, so that an assignment to the call changes the
        /// stat; a plain double would only change a copy.
        /// </summary>
        private ref double Modifier(EnhancementType type)
        {
            switch (type)
            {
                case EnhancementType.Hp: return ref modHP;
                case EnhancementType.Attack: return ref modATK;
                case EnhancementType.Pilot: return ref modPLT;
                case EnhancementType.Repair: return ref modRPR;
                case EnhancementType.Weapon: return ref modWPN;
                case EnhancementType.Science: return ref modSCI;
                case EnhancementType.Engine: return ref modENG;
                case EnhancementType.Stamina: return ref modSTA;
                case EnhancementType.Ability: return ref modABL;
                // Takes fire resistance and also anything unknown, so callers must check the range
                // first.
                default: return ref modRST;
            }
        }

        /// <summary>
        /// Must name the same stats as Modifier, or a type's amount and factor would land on
        /// different ones.
        /// </summary>
        private ref double Bonus(EnhancementType type)
        {
            switch (type)
            {
                case EnhancementType.Hp: return ref tempHP;
                case EnhancementType.Attack: return ref tempATK;
                case EnhancementType.Pilot: return ref tempPLT;
                case EnhancementType.Repair: return ref tempRPR;
                case EnhancementType.Weapon: return ref tempWPN;
                case EnhancementType.Science: return ref tempSCI;
                case EnhancementType.Engine: return ref tempENG;
                case EnhancementType.Stamina: return ref tempSTA;
                case EnhancementType.Ability: return ref tempABL;
                // The same catch-all as for factors; Add keeps other types out.
                default: return ref tempRST;
            }
        }
    }
}
