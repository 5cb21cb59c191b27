namespace Quorvane.Game;

/// <summary>Crew, rooms, items and their weapons, and what is made of them.</summary>
public static partial class AssetDownloadHelper
{
    public static void ExtractFileIds(HashSet<int> ids, QVCharacterPart? part)
    {
        if (part != null) AddSprites(ids, part.ActionSpriteId, part.StandardSpriteId);
    }

    public static void ExtractFileIds(HashSet<int> ids, CharacterDesign? crew, bool characterSpritesOnly = false,
        bool includeActionSprites = true)
    {
        if (crew == null) return;
        if (!characterSpritesOnly)
        {
            AddSprites(ids, crew.ProfileSpriteId);
            AddFiles(ids, crew.TapSoundFileId, crew.ActionSoundFileId);
        }
        if (crew.Metadata is { } metadata)
        {
            AddSprites(ids, metadata.WeaponSpriteId, metadata.DeathSpriteId);
            ExtractFileIds(ids, metadata.MeleeHitAnimation);
        }
        foreach (var part in crew.CharacterParts)
            AddSprites(ids, part.StandardSpriteId, includeActionSprites ? part.ActionSpriteId : 0);
    }

    public static void ExtractFileIds(HashSet<int> ids, RoomDesign? room)
    {
        if (room == null) return;
        AddSprites(ids, room.ImageSpriteId, room.LogoSpriteId, room.ConstructionSpriteId);
        var line = Designs.All<RoomDesign>().Where(other => other.RootRoomDesignId == room.RootRoomDesignId)
            .Select(static other => other.RoomDesignId).Append(room.RoomDesignId).ToHashSet();
        foreach (var look in Designs.All<RoomDesignSprite>().Where(look => line.Contains(look.RoomDesignId)))
            ExtractFileIds(ids, look);
        ExtractFileIds(ids, room.CraftDesign);
        ExtractFileIds(ids, room.MissileDesign);
    }

    public static void ExtractFileIds(HashSet<int> ids, RoomDesignSprite? look)
    {
        if (look == null) return;
        AddSprites(ids, look.SpriteId);
        ExtractFileIds(ids, Designs.Find<QVAnimation>(look.AnimationId));
        if (look.Metadata is { } metadata)
            AddSprites(ids, metadata.CustomShieldActiveSpriteId, metadata.CustomShieldHitSpriteId,
                metadata.CustomEngineTrailSpriteId);
    }

    public static void ExtractFileIds(HashSet<int> ids, MissileDesign? missile)
    {
        if (missile == null) return;
        AddSprites(ids, missile.SpriteId);
        foreach (var animation in new[]
        {
            missile.QvAnimation, missile.HitQvAnimation, missile.LaunchQvAnimation, missile.Metadata?.VolleyAnimation,
            missile.Metadata?.VolleyLaunchAnimation
        })
            ExtractFileIds(ids, animation);
        AddFiles(ids, missile.HitSoundFileId, missile.LaunchSoundFileId);
    }

    public static void ExtractFileIds(HashSet<int> ids, CraftDesign? craft)
    {
        if (craft == null) return;
        if (craft.PulseAnimation is { } pulse) ExtractFileIds(ids, AnimationManager.Instance.GetAnimationByKey(pulse));
        ExtractFileIds(ids, craft.MissileDesign);
        AddSprites(ids, craft.SpriteId);
    }

    public static void ExtractFileIds(HashSet<int> ids, ItemDesign? item, bool includeContent = false) =>
        AddItem(ids, item, includeContent, []);

    public static void ExtractFileIds(HashSet<int> ids, QVResourceGroup? reward) => AddReward(ids, reward, []);

    public static void ExtractFileIds(HashSet<int> ids, IEnumerable<QVResourceGroup>? rewards)
    {
        foreach (var reward in rewards ?? []) ExtractFileIds(ids, reward);
    }

    private static void AddReward(HashSet<int> ids, QVResourceGroup? reward, HashSet<int> seen)
    {
        switch (reward?.resourceType)
        {
            case CurrencyType.Item:
                AddItem(ids, Designs.Find<ItemDesign>(reward.resourceId), includeContent: false, seen);
                break;
            case CurrencyType.Character: ExtractFileIds(ids, Designs.Find<CharacterDesign>(reward.resourceId)); break;
            case CurrencyType.Room: ExtractFileIds(ids, Designs.Find<RoomDesign>(reward.resourceId)); break;
            case CurrencyType.Skin: ExtractFileIds(ids, Designs.Find<SkinSet>(reward.resourceId)); break;
        }
    }

    /// <param name="seen">A recipe can lead back to its own item.</param>
    private static void AddItem(HashSet<int> ids, ItemDesign? item, bool includeContent, HashSet<int> seen)
    {
        if (item == null || !seen.Add(item.ItemDesignId)) return;
        ExtractFileIds(ids, item.Animation);
        ExtractFileIds(ids, item.ActiveAnimation);
        AddSprites(ids, item.ImageSpriteId, item.LogoSpriteId, item.ParticleSpriteId,
            item.Metadata?.BackgroundSpriteId ?? 0);
        ExtractFileIds(ids, item.CharacterPart);
        if (item.CharacterDesign is { } crew)
        {
            AddSprites(ids, crew.ProfileSpriteId);
            foreach (var part in crew.CharacterParts) ExtractFileIds(ids, part);
        }
        if (item.ItemType == ItemType.Missile) ExtractFileIds(ids, item.MissileDesign);
        if (item.ItemType == ItemType.Craft) ExtractFileIds(ids, item.CraftDesign);
        ExtractFileIds(ids, item.Metadata?.IdleAnimation);
        AddFiles(ids, item.SoundFileId, item.EquipSoundFileId);
        foreach (var part in item.Ingredients) AddReward(ids, part, seen);
        if (!includeContent) return;
        foreach (var part in item.Content) AddReward(ids, part, seen);
    }
}
