/*
 * Takes squadrons from a pool and sends them into battle, either from a carrier room or from a
 * squadron that is already flying. Both paths run through Launch, which fills in what they share
 * and registers the craft with the frame controller; the caller then adds its own values and calls
 * Initialize last. For carriers, ChooseRoom first spreads the shots over the enemy's rooms, by
 * means of the list of targeted rooms that the firing room keeps from shot to shot.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Squadrons that carriers launch, and those that squadrons spawn.</summary>
public sealed partial class BattleEffectsController
{
    /// <summary>When several craft fly together, their squadron is drawn larger than its picture.</summary>
    private const float SquadronScale = 2.5f;

    /// <summary>The variant of carriers whose squadrons appear at their orbit.</summary>
    private const int Teleporting = 1;

    public CraftEntity AttackFromRoomWithCraft(CarrierRoomEntity firingRoom, RoomBattleEntity? target,
        CraftDesign craftDesign, int shotInVolley, int maxVolley, QVBattleItem? craftItem, double damageMod)
    {
        if (target != null)
        {
            // Unlike a missile room, a carrier that launches one at a time chooses even when it was hacked.
            if (maxVolley == 1 || !firingRoom.ForcedTargetRoom.IsAlive() && shotInVolley > 1)
                target = ChooseRoom(firingRoom.targetedEntities, target, craftDesign, shotInVolley);
            else firingRoom.targetedEntities.Clear();
            // The list outlives this call, so later shots can avoid this room. In a volley of
            // three without a forced target, shot 1 empties the list and enters its own room, and
            // shot 2 then chooses with that room known.
            firingRoom.targetedEntities.Add(target);
        }
        var craft = Launch(firingRoom, target, craftDesign, (firingRoom.Room as QVBattleRoom)?.CraftSkin?.SkinId ?? 0,
            (firingRoom.exterior.OrNull() ?? firingRoom.Object).Position);
        craft.item = craftItem;
        craft.squadId = firingRoom.launchIndex;
        craft.bonusDamage = damageMod;
        craft.teleportStart = firingRoom.RoomDesign?.RoomVariantType == Teleporting;
        craft.Initialize();
        return craft;
    }

    public CraftEntity? AttackFromCraftWithCraft(CraftEntity? firingCraft, RoomBattleEntity? target,
        CraftDesign? craftDesign, double damageMod)
    {
        if (firingCraft == null || target == null || craftDesign == null) return null;
        var craft =
            Launch(firingCraft, target, craftDesign, firingCraft.item?.SkinId ?? 0, firingCraft.Object.Position);
        // A pooled craft may still hold the item of an earlier launch. With none set, squadrons
        // that this one launches in turn get skin 0.
        craft.item = null;
        craft.squadId = firingCraft.squadId;
        craft.bonusDamage = damageMod;
        craft.teleportStart = false;
        firingCraft.childCrafts.Add(craft);
        craft.Initialize();
        return craft;
    }

    private CraftEntity Launch(GameEntity source, RoomBattleEntity? target, CraftDesign design, int skinId,
        Vector3 place)
    {
        var (frames, thing) = (Frames, craftPool.Take());
        var craft = thing.Get<CraftEntity>()!;
        craft.QVCraft.Begin(design, frames.recordCraftId);
        craft.sourceEntity = source;
        craft.shipEntity = source.shipEntity;
        craft.targetRoom = target;
        craft.InBattle = true;
        craft.Position.Set(source.Position.x, source.Position.y);
        craft.craftSpriteDesign = UserManager.GetSkinBySkinId(skinId)?.Sprite ?? design.Sprite;
        thing.LocalScale = Vector3.One;
        thing.Position = place;
        if (!frames.isUnseen)
            thing.Name = string.Create(CultureInfo.InvariantCulture,
                $"{source.Object.Name}-{design.CraftName}-{frames.recordCraftId}");
        // The size comes from the design's picture even when a skin is worn. A picture of 20 by 10
        // with an EntityCount of 3 gives 50 by 25.
        if (design.Sprite is { } sprite)
            thing.Size = new Vector2(sprite.Width, sprite.Height) * (design.EntityCount >= 2 ? SquadronScale : 1);
        // Counts on only after Begin and the name have used the number, so both carry the same
        // one.
        frames.recordCraftId++;
        frames.craftObjects.Add(craft);
        if (!frames.frameSkipping) SoundManager.Instance.PlaySound("craftLaunch.ogg", place, isGlobal: false);
        return craft;
    }

    private static RoomBattleEntity ChooseRoom(List<GameEntity> targeted, RoomBattleEntity aimed, CraftDesign design,
        int shot)
    {
        if (design.CraftTargetType == CraftTargetType.Single || aimed.shipEntity is not ShipBattleEntity ship)
            return aimed;
        var rooms = ship.RoomEntitiesWithHp;
        if (design.CraftTargetType == CraftTargetType.Random) return PickRandom(rooms, shot, index: shot) ?? aimed;
        // Starts a new round once as many rooms were targeted as still have hit points: with three
        // rooms, the fourth pick may be any of them again. Without this the filter could leave no
        // room, and each further shot would fall back to the aimed one.
        if (targeted.Count >= rooms.Count) targeted.Clear();
        return PickRandom(Without(rooms, targeted), shot) ?? aimed;
    }
}
