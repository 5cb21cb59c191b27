/*
 * Dresses the figure from its character's equipped items and manages what its hand holds.
 * ShowGears strips the figure with RemoveGears, then sends each item through WearView, which picks
 * the part, accessory or pet that shows it. WearPet does nothing here; an override can call
 * Accompany to create or reuse a walking pet. The weapon found by ShowGears stays in weaponDesign,
 * so WieldWeapon depends on ShowGears having run since the equipment last changed.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the figure wears, and what it holds in its hand.</summary>
public partial class CharacterEntity
{
    /// <summary>Frames until the hand lets go. Only fighters count them, and they use their own number.</summary>
    private const int WEAPON_RESET_TIME = 20;
    private const float PetScale = 0.6f;

    public ItemDesign? weaponDesign { get; set; }
    /// <summary>
    /// True for tools as well as weapons, and set even while a battle skips frames. SwitchFacing
    /// reads it to leave the body's pose alone, so that turning round doesn't empty the hand.
    /// </summary>
    [NotState] public bool weaponShown { get; set; }
    [NotState] public int weaponResetFrameTimer { get; set; }

    [NotCopied, NotState] public PetEntity? petEntity { get; set; }
    public SceneObject? pet => petEntity.OrNull()?.Object;

    /// <summary>The weapon comes last, over everything else.</summary>
    public void ShowGears()
    {
        RemoveGears();
        weaponDesign = null;
        foreach (var item in Character.EquippedItems)
        {
            if (item.ItemDesign is not { } design) continue;
            // Held back until the loop ends, whatever its place among the items. If there are
            // several weapons, the last one wins.
            if (design.ItemSubType == ItemSubType.EquipmentWeapon) weaponDesign = design;
            else if (design.IsGear) WearView(design, design.ItemSubType);
        }
        if (weaponDesign != null) WearView(weaponDesign, ItemSubType.EquipmentWeapon);
        // Worn parts can differ in size from the bare ones, so the figure is stacked and measured
        // again once all are on.
        ResizeGameObject();
        ApplyGroupColor();
    }

    public virtual void RemoveGears()
    {
        // Parts and records are paired by position, so both must keep the same order. Without a
        // character design the list is empty, and no part is reset.
        foreach (var (part, design) in parts.Zip(Character.CharacterDesign?.CharacterParts ?? []))
        {
            part.QVCharacterPart = design;
            part.DestroySubPart();
            part.ShowStandardSprite();
        }
        Hide(accessory);
        // The pet is only hidden, so that Accompany can show the same one again.
        Hide(pet);
    }

    public virtual void WearView(ItemDesign? itemDesign, ItemSubType subType)
    {
        switch (subType)
        {
            case ItemSubType.EquipmentHead:
                head.WearView(itemDesign?.WornSprite, subType);
                break;
            case ItemSubType.EquipmentBody or ItemSubType.EquipmentLeg:
                var part = subType == ItemSubType.EquipmentBody ? body : legs;
                // An item with a part of its own replaces the part's record, which RemoveGears
                // later restores from the character design.
                if (itemDesign?.CharacterPart is { StandardSprite: not null } own)
                {
                    part.QVCharacterPart = own;
                    part.ShowStandardSprite();
                }
                else part.WearView(itemDesign?.ImageSprite, subType);
                break;
            // This case must stay ahead of the next, which reads the design without a null check.
            case ItemSubType.EquipmentWeapon when itemDesign == null:
                body.ShowStandardSprite();
                break;
            case ItemSubType.EquipmentWeapon:
                body.WearView(itemDesign.WornSprite, subType);
                body.ShowStandardSprite();
                break;
            case ItemSubType.EquipmentAccessory when accessory.IsAlive():
                ShowAnimated(accessory, itemDesign);
                break;
            case ItemSubType.EquipmentPet:
                WearPet(itemDesign);
                break;
        }
    }

    /// <param name="resetAction">The weapon leaves the hand again after a while, as tools do.</param>
    public void WieldWeapon(bool resetAction)
    {
        var look = Character.CharacterDesign?.Metadata;
        var plainWeapon = look?.CharacterAttackType == CharacterAttackType.Melee
            ? "gauntlet_lv1"
            : "CharacterWeapons_IronLaserGun";
        // The first key found wins: the equipped weapon's, then the crew member's own, then the
        // plain one. An unarmed melee fighter without a weapon sprite gets "gauntlet_lv1".
        if (weaponDesign is { WornSprite: null }) Log.Error($"Weapon image sprite null: {weaponDesign.ImageSpriteId}");
        else Wield(weaponDesign?.WornSprite?.SpriteKey ?? look?.WeaponSprite?.SpriteKey ?? plainWeapon);
        weaponShown = true;
        if (resetAction) SetWeaponResetFrameTimer();
    }

    public void WieldPowerDrill() => WieldTool("powerDrill");
    public void WieldExtinguisher() => WieldTool("extinguisher");

    public void HideWeapon()
    {
        if (ShowsEffects) body.HideItem();
        weaponShown = false;
    }

    public virtual void SetWeaponResetFrameTimer() => weaponResetFrameTimer = WEAPON_RESET_TIME;

    public void RemovePetEntities()
    {
        petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.None);
        // The pet's object is reached through petEntity, so it must be destroyed before that is
        // cleared.
        pet.OrNull()?.Destroy();
        petEntity = null;
    }

    /// <summary>Each scene has its own way of keeping pets.</summary>
    protected virtual void WearPet(ItemDesign? itemDesign) { }

    /// <summary>A pet of that kind walks beside its owner, to wherever it is told.</summary>
    protected T Accompany<T>(ItemDesign itemDesign, Func<Vector2> place) where T : PetEntity
    {
        // A living pet of this type is reused and keeps the place function it was created with;
        // the one passed now is ignored.
        if (petEntity.OrNull() is not T walking)
        {
            // The template is found by the class name, so renaming a pet class means renaming its
            // template.
            walking = Templates.Current.Get("Prefabs/PetEntities/" + typeof(T).Name).Make<T>(Object.Parent);
            petEntity = walking;
            walking.Object.LocalScale = new(PetScale, PetScale, 1);
            walking.Object.LocalPosition = Object.LocalPosition;
            walking.animationGetPositionDelegate = place;
        }
        walking.SetItemDesignModel(itemDesign);
        walking.UpdateSprite();
        walking.Object.Active = true;
        walking.ToggleAnimationState(PetEntity.AnimationState.Follow);
        return walking;
    }

    /// <summary>An item's picture, moving if it has an animation.</summary>
    protected static void ShowAnimated(SceneObject thing, ItemDesign? itemDesign)
    {
        thing.SetImageSprite(itemDesign?.ImageSprite);
        thing.Active = true;
        // Without an animation, one left by the previous item is removed, as it would otherwise go
        // on over the new picture.
        if (itemDesign is { AnimationId: > 0 })
            AnimationManager.AddAnimationToObject(thing, AnimationManager.GetAnimationByID(itemDesign.AnimationId),
                nativeSize: true).Loops = true;
        else thing.Get<FrameAnimation>()?.Remove();
    }

    private void WieldTool(string key)
    {
        Wield(key);
        weaponShown = true;
        SetWeaponResetFrameTimer();
    }

    private void Wield(string key)
    {
        // Skipped frames leave the picture alone, while the callers still update weaponShown and
        // the timer.
        if (ShowsEffects) body.WieldItem(key);
    }
}
