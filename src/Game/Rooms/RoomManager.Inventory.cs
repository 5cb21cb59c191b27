/*
 * Builds the pictures of rooms that don't stand on a ship: cards for the inventory, and prefabs
 * for menus and the pointer. Both ways choose a sprite, the skin's before the design's own, and
 * let MakePicture build the inside, back door and frame. They then copy the frame's parts into
 * their own fields. A room of a single cell comes back without a frame, so whatever needs one is
 * skipped for it.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Rooms that are stored, and rooms as they look in menus.</summary>
public partial class RoomManager
{
    /// <summary>Makes the card of a stored room, or counts it on the card that is there.</summary>
    public void CreateRoomInInventory(ShipEntity shipEntity, QVRoom thisQVRoom, RoomDesign roomDesign,
        RoomButtonClickDelegate? del, SceneObject roomInventory, bool setAsFirstSibling)
    {
        var cards = IHomeScene.Current?.dictRoomInventory;
        // The skin is part of the key, so two rooms of one design with different skins get
        // separate cards.
        var key = RoomUIEntity.KeyOf(roomDesign.RoomDesignId, thisQVRoom.CurrentSkinId);
        // Outside the home scene there is no dictionary, so the cards are searched for under the
        // inventory object itself.
        var held = cards != null
            ? cards.GetValueOrDefault(key)
            : roomInventory.GetAll<RoomUIEntity>().Find(card => card.Key == key);
        // The dictionary may still hold a card whose object is gone. Such a card is passed over
        // here and replaced by the new one below.
        if (held.IsAlive())
        {
            held.CheckNotifications();
            return;
        }

        SpriteDesign? sprite = null;
        var skin = thisQVRoom.CurrentSkin;
        if (SkinnedDesign(skin, roomDesign) is { } skinned)
            GetRoomSpritesInteriorOnly(skin!.SkinSetId, skinned, shipEntity.QVShip, ref sprite);
        // The design's own picture is asked for only if the skin gave none; the design's
        // InteriorSprite is the last resort.
        if (sprite == null)
            GetRoomSpritesInteriorOnly(skin?.SkinSetId ?? 0, roomDesign.RoomDesignId, shipEntity.QVShip, ref sprite);

        var thing = MakePicture(roomInventory, roomDesign, sprite ?? roomDesign.InteriorSprite, shipEntity.QVShip,
            useHsbMaterial: true, out var frame);
        thing.Name = $"{shipEntity.Object.Name}-Inventory{roomDesign.RoomName}-{roomDesign.RoomDesignId}";
        var card = thing.Add<RoomUIEntity>();
        card.shipEntity = shipEntity;
        card.inventoryRoomDesign = roomDesign;
        card.skinId = thisQVRoom.CurrentSkinId;
        card.moduleContainer = thing.Children[0];
        if (frame != null)
        {
            card.frame = frame.Object;
            card.logo = frame.logo.Object;
            card.text = frame.frameText.Object;
            card.timerText = frame.timerText.Object;
            card.frameBarContainer = frame.powerBarContainer;
            // The cast comes before the division, so the bars are whole hundreds: 250 gives 2.
            if (roomDesign.LogoSprite != null) card.RecreateHpBars((int)thisQVRoom.MaxHp / 100, bonusHPBars: 0);
        }
        card.quantityText = Templates.Current.Get("RoomQuantityText").Make(thing);
        AddRoomEventTriggers(thing, del);
        if (setAsFirstSibling) thing.SetFirst();
        shipEntity.roomEntities.Add(card);
        // Lets the next stored room with the same key find this card instead of making another.
        if (cards != null) cards[key] = card;
        card.CheckNotifications();
    }

    /// <summary>A room's look for menus, the shop and the ghost on the pointer.</summary>
    public RoomPrefab CreateRoomPrefab(RoomDesign thisRoomDesign, QVShip qvShip, bool ghostRoom, Skin? skin, bool isUI,
        bool useHsbMaterial)
    {
        var made = new RoomPrefab
        {
            roomDesign = thisRoomDesign, rows = thisRoomDesign.Rows, columns = thisRoomDesign.Columns,
            category = thisRoomDesign.CategoryType,
            constructionTime = thisRoomDesign.ConstructionTime, minimumLevel = thisRoomDesign.Level,
            raceId = RaceOf(qvShip),
        };
        SpriteDesign? sprite = null;
        if (SkinnedDesign(skin, thisRoomDesign) is { } skinned)
            GetRoomPrefabSprites(skin!.SkinSetId, made.raceId, skinned, ref sprite, made);
        // Runs even when the skin has given a sprite, with the same `sprite` and `made` passed on.
        // The skin's call has to come first.
        GetRoomPrefabSprites(skin?.SkinSetId ?? 0, made.raceId, thisRoomDesign.RoomDesignId, ref sprite, made);
        sprite ??= thisRoomDesign.InteriorSprite;

        made.container = new SceneObject(
            $"{thisRoomDesign.RoomName}Container(Race: {made.raceId}, ID: {thisRoomDesign.RoomDesignId})", Object);
        made.container.Size = RoomFrame.SizeOf(thisRoomDesign);
        // Minimum and preferred size are both the room's own, so that a layout keeps the room's
        // proportions.
        var wishes = made.container.Add<LayoutElement>();
        wishes.MinWidth = made.container.Width;
        wishes.MinHeight = made.container.Height;
        wishes.PreferredWidth = made.container.Width;
        wishes.PreferredHeight = made.container.Height;
        made.room = MakePicture(made.container, thisRoomDesign, sprite, qvShip, useHsbMaterial, out var frame);
        // Needs `made.room`, so it can't come before MakePicture.
        if (thisRoomDesign.RoomType == RoomType.Lift && isUI) AddLift(made, thisRoomDesign, qvShip, skin);
        // The activation animation stands in for a missing interior one only in menus.
        if ((made.interiorAnim ?? (isUI ? made.interiorActivateAnim : null)) is { } animation)
            AnimationManager.AddAnimationToObject(made.room, animation).Loops = true;
        // A single cell ends here: it gets no doors or bars, and `ghostRoom` changes nothing for
        // it.
        if (frame == null) return made;

        made.frame = frame.Object;
        made.logo = frame.logo.Object;
        made.text = frame.frameText.Object;
        // Back door first, then front door. ShowAsGhost reads this list, so it must be filled
        // before that call.
        made.door = [made.room.Find("DoorBack"), frame.door.Object];
        // One bar for each 100 of power used and generated together: 200 and 100 give 3. A room
        // without a logo gets none.
        var bars = thisRoomDesign.LogoSprite == null
            ? 0
            : (thisRoomDesign.MaxSystemPower + thisRoomDesign.MaxPowerGenerated) / 100;
        for (var i = 0; i < bars; i++)
        {
            var bar = new SceneObject($"{thisRoomDesign.RoomName}-HpBar{i}", frame.powerBarContainer);
            var image = bar.Add<Image>();
            image.Sprite = qvShip.ShipDesign?.HpBarSprite?.EngineSprite;
            image.Kind = ImageKind.Sliced;
            image.CatchesPointer = false;
            made.hpBars.Add(bar);
        }
        // Comes after the loop, since the cells are to fit the bars that were just added.
        frame.powerBarContainer.Get<RoomPowerBarContainer>()?.RefreshCellSize();
        // A room without a logo keeps its normal look even as a ghost.
        if (ghostRoom && thisRoomDesign.LogoSprite != null) ShowAsGhost(made, frame);
        return made;
    }

    /// <summary>
    /// Shows a room as a ghost: only its inside and its doors. The front door hangs in the frame, so the frame stays,
    /// without its picture.
    /// </summary>
    private static void ShowAsGhost(RoomPrefab made, RoomFrame frame)
    {
        // Only the picture is switched off; deactivating the object would hide the front door with
        // it.
        frame.Object.Get<Image>()!.Enabled = false;
        frame.frameBanner.Active = false;
        frame.powerBarContainer.Active = false;
        // A copy, so that the shared material stays untouched. The inside and both doors use the
        // same copy.
        var hologram = Materials.Current.Find("Materials/GhostRoomHologram")!.Copy();
        foreach (var part in (SceneObject?[])[made.room, .. made.door]) part!.Get<Image>()!.Material = hologram;
    }

    /// <summary>
    /// The inside with its back door, and the frame in front of it. A room of a single cell has neither door nor frame.
    /// </summary>
    private static SceneObject MakePicture(SceneObject parent, RoomDesign design, SpriteDesign? sprite, QVShip ship,
        bool useHsbMaterial, out RoomFrame? frame)
    {
        var material = useHsbMaterial ? ship.unlitShipHsbMaterial : null;
        var thing = Templates.Current.Get("RoomObjectNew").Make(parent);
        thing.Name = design.RoomName;
        thing.Size = RoomFrame.SizeOf(design);
        thing.LocalPosition = default;
        var image = thing.Get<Image>()!;
        image.Sprite = sprite?.EngineSprite;
        // In a larger room the ship's material goes to the back door and the frame, while the
        // inside keeps the default one.
        image.Material = design.IsSingleGrid ? material : null;
        frame = null;
        if (design.IsSingleGrid) return thing;

        var back = new SceneObject("DoorBack", thing);
        RoomFrame.ShowDoor(back.Add<Image>(), ship.ShipDesign?.DoorFrameRightSprite, design, material);
        // Places the door from the left edge, counted from the middle: a width of 50 gives x = 6.5
        // - 25 = -18.5.
        back.LocalPosition = new Vector3(6.5f - thing.Width / 2, -5, 0);
        back.Get<Image>()!.CatchesPointer = false;
        // Made after the back door, so that it lies in front of it.
        frame = Templates.Current.Get("RoomFramePrefab").Make<RoomFrame>(thing);
        frame.Show(design, ship.ShipDesign, material);
        return thing;
    }

    /// <summary>A lift's car shines through its rails.</summary>
    private static void AddLift(RoomPrefab made, RoomDesign design, QVShip ship, Skin? skin)
    {
        var car = new SceneObject(design.RoomName + "LiftContainer", made.container).Add<Image>();
        // The room's picture is already in the container, so the car has to be moved to the front
        // of the order to be drawn behind it.
        car.Object.SetFirst();
        car.CatchesPointer = false;
        car.Alpha = 0.5f;
        made.room!.Get<Image>()!.Alpha = 0.5f;
        // The skin's own car wins. Next comes the first override among the design's unskinned
        // pictures, highest race id first, whatever the ship's race. The ship design's car is used
        // if there is none.
        car.SetImageSprite(skin?.SkinDesignMetadata?.LiftOverrideSprite
            ?? GetRoomDesignSpritesWithRoomDesignId(design.RoomDesignId, orderByDescending: true)
                .Select(static sprite => sprite.Metadata?.LiftOverrideSprite)
                .FirstOrDefault(static sprite => sprite != null)
            ?? ship.ShipDesign?.LiftSprite);
    }
}
