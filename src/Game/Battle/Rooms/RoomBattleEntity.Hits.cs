namespace Quorvane.Game;

/// <summary>
/// Lasting effects of shots, hazards and abilities: breaches, EMP, fire, poison. A new effect never shortens a running
/// one. All counters except the one for fire are in <c>Status.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    private const int CertainBreach = 100;

    public int BurningCount { get; set; }

    public void AffectedByMissile(MissileDesign design, double damageMod)
    {
        if (InvulnerableCount >= 1) return;
        var frames = Frames;
        if (design.BreachChance >= CertainBreach || design.BreachChance > frames.GetRandomNumber(frames.currentFrame,
            frames.CurrentBattle!.RandomSeed, 100, useCount: false))
            AffectedByBreach(Length(design.BreachLength));
        AffectedByEMP(Length(design.EMPLength));
        TakeBurningLength(Length(design.FireLength));
        var argument = Length(design.MissileEffectArgument);
        if (design.MissileEffect == MissileEffect.PoisonRoom) TakePoisonLength(argument);
        if (BurningCount != 0) FireAnimation();
        switch (design.MissileEffect)
        {
            case MissileEffect.Slow: SlowCount = Math.Max(SlowCount, argument); break;
            case MissileEffect.Weaken: WeakenCount = Math.Max(WeakenCount, argument); break;
            case MissileEffect.Break: BreakCount = Math.Max(BreakCount, argument); break;
            case MissileEffect.Hack: HackCount = Math.Max(HackCount, argument); break;
        }
        var stun = Length(design.StunLength);
        if (stun <= 0 && design.MissileEffect != MissileEffect.PoisonCrew) return;
        foreach (var member in CrewInRoom())
        {
            if (!member.IsAlive) continue;
            // For a stun the damage factor counts twice.
            if (stun > 0) member.TakeFreezeEffect(BattleMath.ToInt(stun * damageMod), source: null);
            if (design.MissileEffect == MissileEffect.PoisonCrew) member.TakePoisonEffect(argument, source: null);
        }

        int Length(double value) => BattleMath.ToInt(value * damageMod);
    }

    /// <summary>Destroys the room and its modules. After that the room can't be repaired.</summary>
    public virtual void AffectedByBreach(int breachDuration)
    {
        // Far more than the room has.
        ReceiveDamage(BattleMath.ToInt(Hp * 100 + 1));
        DisableCount = breachDuration < 1 ? Forever : Math.Max(DisableCount, breachDuration);
        DestroyAllRoomModules(destroySandbags: true);
    }

    public virtual void AffectedByEMP(int empLength, bool checkCap = false)
    {
        if (empLength < 1 || InvulnerableCount > 0) return;
        var pause = CalculateEMPDamage(empLength, checkCap);
        PauseCount = pause;
        ModulesEMP(pause);
        if (Report is { } report) report.empDuration += pause;
    }

    /// <summary>The frames for which an EMP stops the room. There is no cap, so none is checked.</summary>
    public int CalculateEMPDamage(int empLength, bool checkCap = false) =>
        Math.Max(Resisted(empLength, ResistanceOf(ModuleType.EMPResister)), PauseCount);

    /// <summary>Sets the room on fire. Sprinklers and armour make the fire shorter.</summary>
    /// <param name="checkCap">Isn't used: there is no cap.</param>
    public void TakeBurningLength(int fireLength, bool checkCap = false)
    {
        if (fireLength < 1 || InvulnerableCount > 0) return;
        StartSprinklers();
        BurningCount = Math.Max(BurningCount,
            Resisted(fireLength,
                (Room?.fireResistance ?? 0) + ResistanceOf(ModuleType.WaterSprinkler)));
        if (BurningCount > 0) FireAnimation();
    }

    public void TakePoisonLength(int poisonLength)
    {
        if (InvulnerableCount < 1) PoisonCount = Math.Max(PoisonCount, poisonLength);
    }

    public virtual void ApplyHazard(QVBattle battle)
    {
        if (battle.Background is not { } background || background.HazardType == HazardType.None) return;
        var roll = Frames.GetRandomNumberWithCurrentFrame(100, Id);
        if (roll >= background.HazardChance || !Frames.IsHazardFrame(background)) return;
        if (background.HazardType == HazardType.Fire) TakeBurningLength(background.HazardArgument);
        else if (background.HazardType == HazardType.EMP) AffectedByEMP(background.HazardArgument);
    }

    /// <summary>Harms the room and its crew: the longer the fire still has to burn, the more.</summary>
    private void FireDamage()
    {
        if (InvulnerableCount < 1) TakeDamage(amount: 0, APDamage: BurningCount / 5, ignoreModules: false);
        foreach (var member in CrewInRoom())
        {
            if (member.IsAlive) member.TakeFireDamage(BurningCount / 2, this);
        }
    }

    private static int Resisted(int length, int resistance) =>
        resistance == -100 ? 0 : length * 100 / (resistance + 100);

    private void StartSprinklers()
    {
        foreach (var module in modules)
        {
            if (module is SprinklerModuleEntity { Item.ItemDesign.IsDestroyed: false } sprinkler)
                sprinkler.StartSprinkling();
        }
    }

    private int ResistanceOf(ModuleType type)
    {
        var sum = 0;
        foreach (var module in modules)
        {
            if (module is ModuleBattleEntity { CanFunction: true, Item.ItemDesign: { IsDestroyed: false } design }
                    && design.ModuleType == type)
                sum += BattleMath.ToInt(design.EnhancementValue);
        }
        return sum;
    }
}
