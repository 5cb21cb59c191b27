using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The modules fitted to the room. How they take damage in its place is in <c>Damage.cs</c>.</summary>
public partial class RoomBattleEntity
{
    private const int DefaultEffectAnimation = 8;

    protected override ModuleEntity CreateModule(Template modulePrefab, QVItem module)
    {
        var thing = modulePrefab.Make(moduleContainer, active: false);
        ModuleBattleEntity made = module.ItemDesign?.ModuleType switch
        {
            ModuleType.Trap => thing.Add<TrapModuleEntity>(),
            ModuleType.Sandbag => thing.Add<SandbagModuleEntity>(),
            ModuleType.WaterSprinkler => thing.Add<SprinklerModuleEntity>(),
            ModuleType.Turret => thing.Add<TurretModuleEntity>(),
            ModuleType.Recall => thing.Add<RecallModuleEntity>(),
            ModuleType.Bouncer => thing.Add<BouncerModuleEntity>(),
            _ => thing.Add<ModuleBattleEntity>(),
        };
        made.reviveAction = () => ReviveModule(made);
        return made;
    }

    /// <summary>Fits a module during the battle.</summary>
    public void AddModule(QVBattleItem item, string name)
    {
        var module = CreateModule(Templates.Current.Get(ModulePrefabPathString), item);
        // A trap that has gone off leaves a gap before others.
        var place = 0;
        while (modules.Exists(other => other.Id == place)) place++;
        module.Id = place;
        module.Object.Name = name;
        module.InitializeModule(item, this, module.Id);
        module.Object.Active = true;
        modules.Add(module);
    }

    public void RunModulesActions()
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity { Item.ItemDesign.IsDestroyed: false } working) working.RunNextFrame();
        }
    }

    /// <summary>Sets off the modules at an enemy that comes in, shows itself, or leaves others behind.</summary>
    public void TriggerModules(CharacterBattleEntity crew, bool forceTrigger = false)
    {
        if (modules.Count == 0 || !forceTrigger && (crew.IsInvulnerable || crew.Cloaking)) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity
                {
                    CanFunction: true, IsTriggeredByEnemies: true,
                    Item.ItemDesign.IsDestroyed: false
                } ready)
                ready.Trigger(crew);
        }
    }

    /// <summary>
    /// Acts, though its name sounds like a question: a beacon fetches a distant crew member. True if there is such a
    /// beacon.
    /// </summary>
    public bool CanTriggerRecallModule(CharacterBattleEntity crew)
    {
        if (modules.Count == 0 || crew.OwnerId != OwnerId || crew.IsOnAnotherShip || crew.CurrentRoom == this
                || IsCharacterInAdjacentRoom(crew))
            return false;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is not RecallModuleEntity
                {
                    remainingCharges: > 0, CanFunction: true,
                    Item.ItemDesign.IsDestroyed: false
                } beacon)
                continue;
            beacon.Trigger(crew);
            return true;
        }
        return false;
    }

    /// <summary>Uses a module up: its effect is shown, and it is gone.</summary>
    public void ModuleMakeEffect(ModuleBattleEntity module)
    {
        ModuleActivation(module);
        ShowEffect(module);
        module.DestroyModule();
        modules.Remove(module);
        module.Object.Destroy();
    }

    public void ModuleActivation(ModuleBattleEntity module)
    {
        if (module.Item.ItemDesign is not { } design) return;
        var value = BattleMath.ToInt(design.EnhancementValue);
        foreach (var enemy in Frames.Lists.Crew.Copy(enemyCharactersInRoom))
        {
            if (!enemy.IsAlive) continue;
            if (design.EnhancementType == EnhancementType.Attack) enemy.TakeDamage(value * 100);
            else if (design.EnhancementType == EnhancementType.FreezeAttackSkill)
                enemy.TakeFreezeEffect(value, module);
        }
    }

    /// <summary>
    /// Asks a trap to go off at an enemy in the room when its EMP ends. It still counts as stopped at that moment, so
    /// nothing happens. Traps meant to catch enemies who came in during the EMP would need it.
    /// </summary>
    public void ReviveModule(ModuleBattleEntity module)
    {
        if (module is not TrapModuleEntity) return;
        for (var i = 0; i < enemyTargetingCharacters.Count; i++)
        {
            var enemy = enemyTargetingCharacters.At(i);
            if (enemy.CurrentRoom != this || enemy.IsInvulnerable || enemy.Cloaking
                    || module is BouncerModuleEntity && enemy.TargetRoom != this)
                continue;
            module.Trigger(enemy);
            return;
        }
    }

    public void DestroyAllRoomModules(bool destroySandbags)
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity { IsAlive: true, Item.ItemDesign: { IsDestroyed: false } design } standing
                && (destroySandbags || design.ModuleType is not (ModuleType.Sandbag or ModuleType.Turret)))
                Lose(standing);
        }
    }

    /// <summary>Destroys modules of one type. None stands for all types but sprinklers.</summary>
    public void DestroyRoomModules(int maxModulesDestroyed, ModuleType moduleType)
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (maxModulesDestroyed < 1) return;
            if (module is not ModuleBattleEntity
                {
                    IsAlive: true,
                    Item.ItemDesign: { IsDestroyed: false } design
                } standing)
                continue;
            if (design.ModuleType != moduleType
                    && (moduleType != ModuleType.None || design.ModuleType == ModuleType.WaterSprinkler))
                continue;
            Lose(standing);
            maxModulesDestroyed--;
        }
    }

    /// <summary>Stops modules of one type for some frames. None stands for all types.</summary>
    public void EMPRoomModules(int empLength, ModuleType moduleType)
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity { IsAlive: true, Item.ItemDesign: { IsDestroyed: false } design } standing
                    && (moduleType == ModuleType.None || design.ModuleType == moduleType))
                standing.ApplyEMP(empLength);
        }
    }

    /// <summary>Stops all modules but sandbags for some frames, when an EMP hits the room.</summary>
    public void ModulesEMP(int empLength)
    {
        if (modules.Count == 0) return;
        foreach (var module in Frames.Lists.Modules.Copy(modules))
        {
            if (module is ModuleBattleEntity { IsAlive: true } standing
                    && module.Item.ItemDesign?.ModuleType != ModuleType.Sandbag)
                standing.ApplyEMP(empLength);
        }
    }

    public void ClearEMPOnModules()
    {
        foreach (var module in modules)
        {
            if (module is ModuleBattleEntity fitted) fitted.PauseCount = 0;
        }
    }

    private void Lose(ModuleBattleEntity module)
    {
        module.DisableModulePermanently();
        modules.Remove(module);
    }

    private void ShowEffect(ModuleBattleEntity module)
    {
        if (Frames.frameSkipping || module.Item.ItemDesign is not { } design) return;
        var animation = design.ActiveAnimation ?? AnimationManager.GetAnimationByID(DefaultEffectAnimation);
        var cell = (float)Grid.GRID_WIDTH;
        for (var column = 0; column < (RoomDesign?.Columns ?? 0); column++)
        {
            var shown =
                AnimationManager.CreateAnimationObject(animation, "AnimationObjectNew", Object.Position, Object);
            shown.SetAnchors(Vector2.Zero, Vector2.Zero);
            shown.AnchoredPosition = new(column * cell + cell / 2 + (3 - Random.Shared.Next(7)), cell / 2);
        }
        if (design.SoundFileId != 0)
            SoundManager.Instance.PlaySound(design.SoundFileId, Object.Position, isGlobal: false);
        else SoundManager.Instance.PlaySound("Grenade.ogg", Object.Position, isGlobal: false);
    }
}
