using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Damage, fire and repair.</summary>
public partial class RoomBattleEntity
{
    public int BurningCount { get; set; }

    /// <summary>In hundredths, beyond the room's own.</summary>
    [NotCopied] public double ReinforcedHp { get => Room?.ReinforcedHp ?? 0; set => Room!.ReinforcedHp = value; }

    /// <summary>A module still takes the damage in the room's place.</summary>
    public bool HasBarrier
    {
        get
        {
            foreach (var module in modules)
            {
                if (module is ModuleBattleEntity { HpRemaining: > 0, Item.ItemDesign: { Priority: > 0, IsDestroyed: false } }) return true;
            }
            return false;
        }
    }

    /// <summary>Gives what the room can't take: the hull's part.</summary>
    public virtual int TakeDamage(int amount, int APDamage, bool ignoreModules) => Later.Answer<int>();
    public virtual void ReceiveDamage(int totalDamage) => Later.Answer();
    public void DamageAllBarrierModules(int amount) => Later.Answer();
    public void CharactersTakeDamage(GameEntity source, double damage) => Later.Answer();

    /// <summary>Breach, EMP, fire, poison and the like of a shot.</summary>
    public void AffectedByMissile(MissileDesign design, double damageMod) => Later.Answer();
    public virtual void AffectedByBreach(int breachDuration) => Later.Answer();
    public virtual void AffectedByEMP(int empLength, bool checkCap) => Later.Answer();
    public void TakeBurningLength(int fireLength, bool checkCap) => Later.Answer();
    public void TakePoisonLength(int poisonLength) => Later.Answer();
    public virtual void ApplyHazard(QVBattle battle) => Later.Answer();

    public virtual void RepairRoom(int repair, bool isCrewRepair, bool maxReinforce) => Later.Answer();
    public virtual void Respawned() => Later.Answer();

    public void DestroyAllRoomModules(bool destroySandbags) => Later.Answer();

    /// <summary>None stands for any type but sprinklers.</summary>
    public void DestroyRoomModules(int maxModulesDestroyed, ModuleType moduleType) => Later.Answer();
    public void EMPRoomModules(int empLength, ModuleType moduleType) => Later.Answer();
    public void ClearEMPOnModules() => Later.Answer();
}
