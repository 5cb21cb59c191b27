using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A module of a room that fights. Its health is the damage that it can still take.</summary>
public partial class ModuleBattleEntity : ModuleEntity, BattleEntityInterface
{
    private ModuleReport? _moduleReport;

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    [LivesWithOwner] public RoomBattleEntity? RoomBattleEntity => roomEntity as RoomBattleEntity;
    public QVBattleItem? QVBattleItem => Item as QVBattleItem;

    /// <summary>
    /// The room's reaction when a module recovers from an EMP. It has no effect today: see
    /// <see cref="RoomBattleEntity.ReviveModule"/>.
    /// </summary>
    [NotCopied] public Action? reviveAction { get; set; }

    public int _damageTaken { get; private set; }

    /// <summary>
    /// The damage that the module can take, in hundredths. All modules but barriers break at any damage.
    /// </summary>
    public virtual int ModuleMaxHp => 1;
    public virtual int HpRemaining => Math.Max(0, ModuleMaxHp - _damageTaken);

    public int InvulnerableCount { get; set; }
    public int DisableCount { get; set; }
    public bool CanFunction => IsAlive && PauseCount < 1 && DisableCount < 1;

    /// <summary>Whether enemies who come in set the module off.</summary>
    public virtual bool IsTriggeredByEnemies => false;

    public ModuleReport? ModuleReport => _moduleReport ??= ShipBattleEntity?.ShipReport?.moduleReports?
        .GetValueOrDefault(string.Create(CultureInfo.InvariantCulture, $"{roomEntity.OrNull()?.Id}-{Id}"));

    /// <summary>
    /// Frames for which the module is out of action, after an EMP or between two uses of a beacon. A broken one that
    /// still has hit points works again afterwards.
    /// </summary>
    public int PauseCount
    {
        get;
        set
        {
            var (wasPaused, isPaused) = (field > 0, value > 0);
            if (wasPaused && !isPaused)
            {
                reviveAction?.Invoke();
                if (!IsAlive) IsAlive = HpRemaining > 0;
            }
            field = value;
            if (wasPaused != isPaused) ShowPaused(isPaused);
        }
    }

    public void PrepareForBattle()
    {
        if (QVBattleItem?.ItemReport is { } report) report.quantityDeployed++;
    }

    public void ReceiveDamage(int damage)
    {
        if (damage > 0 && !Frames.frameSkipping)
            BattleEffectsController.Instance.OrNull()?.ShowDamageText(Object.Position, damage / 100.0);
        _damageTaken += damage;
        if (ModuleReport is { } report) report.damageHp = _damageTaken;
    }

    /// <summary>Damages the module, and returns the damage that passes through.</summary>
    public virtual int AbsorbDamage(int damage)
    {
        var through = Math.Max(0, damage - HpRemaining);
        ReceiveDamage(damage);
        if (HpRemaining >= 1) ShowHpBar();
        else
        {
            HideHpBar();
            DestroyModule();
            ShowBroken();
        }
        return through;
    }

    public void Repair(int repairedDamage)
    {
        _damageTaken = Math.Max(0, _damageTaken - repairedDamage);
        if (ModuleReport is { } report) report.damageHp = _damageTaken;
        ShowHpBar();
    }

    public void DestroyModule()
    {
        if (!IsAlive) return;
        IsAlive = false;
        if (ModuleReport is { } report) report.isDestroyed = true;
        if (RoomBattleEntity?.QVBattleRoom?.RoomReport is { } room) room.remainingModules--;
        if (QVBattleItem?.ItemReport is { } item) item.quantityUsed++;
    }

    /// <summary>Destroys the module for good: nothing brings it back.</summary>
    public void DisableModulePermanently()
    {
        // The room isn't told that the module has recovered. That matters only once its reaction has an effect.
        var revive = reviveAction;
        reviveAction = null;
        PauseCount = 0;
        reviveAction = revive;
        HideHpBar();
        DestroyModule();
        PlayExplodeAnimation();
    }

    /// <summary>Sets the module off, and says whether it has worked.</summary>
    public virtual bool Trigger(CharacterBattleEntity? triggeringCharacter)
    {
        if (!CanFunction) return false;
        if (Item.ItemDesign is { AnimationId: not 0 }) PlayTriggerAnimation();
        return true;
    }

    public virtual void ActivateModule()
    {
        RoomBattleEntity?.ModuleMakeEffect(this);
        jobDone = true;
    }

    public virtual void ApplyEMP(int empCount) => PauseCount = Math.Max(PauseCount, empCount);

    public virtual void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (PauseCount > 0) PauseCount--;
        if (DisableCount > 0) DisableCount--;
    }

    public virtual void RunNextFrame() => FadeHpBar();

    public override bool IsAlive { get; set; } = true;
}
