/*
 * Creates a crew member in the middle of a battle. First its record is filled in and registered
 * with the owner's ship, then the battle entity is built from the record, and last it is put into
 * the room and onto the ship where that room is. Owner and place are kept apart, because the two
 * ships can differ.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Crew that joins for one battle: androids, and members that a collection summons.</summary>
public static class TemporaryCrew
{
    /// <param name="id">Counts only until the ship has given the new member an id of its own.</param>
    public static CharacterBattleEntity CreateTemporaryCrew(this BattleFrameController frames, int id,
        RoomBattleEntity room, CharacterDesign characterDesign, ShipBattleEntity ownerShip, int level, Skin? skin)
    {
        // Only a battle room has a loaded item. Without one the record gets no item, and the usual
        // arrival animation is shown.
        var loaded = (room.Room as QVBattleRoom)?.AmmoItem;
        var record = new QVBattleCharacter
        {
            CharacterId = id, AndroidItem = loaded, CharacterDesignId = characterDesign.CharacterDesignId,
            CharacterName = characterDesign.CharacterDesignName,
            RoomId = room.Id, AvailableDate = frames.CurrentBattle!.BattleDate.AddDays(-1),
            ShipId = ownerShip.QVShip.ShipId, OwnerShipId = ownerShip.QVShip.ShipId, Level = level,
            SkinId = skin?.SkinId ?? 0,
        };
        record.SetShip(ownerShip.QVShip);
        record.InitializeCharacter();
        // Has to come before the report and the object's name, since it gives the record its final
        // id.
        ownerShip.RegisterAndroidCharacter(record);
        ownerShip.ShipReport?.AddNewCharacterReport(record, isAndroid: true);

        var crew = (CharacterBattleEntity)CharacterManager.Instance.CreateBattleCharacter(ownerShip, room, record,
            BattleController.Instance!.Hud.CrewMouseEvent);
        // The owner's ship lists the member as crew, wherever it stands.
        ownerShip.Crew.Add(crew);
        crew.shipEntity = ownerShip;
        crew.currentShip = ownerShip;
        crew.delegateRoomEntity = room;
        crew.touchAble = false;
        crew.isAndroid = true;
        crew.ResetToDefault();
        QVSDebug.LogWarning($"{crew.Object.Name} created on frame: {frames.currentFrame}");
        crew.Object.Name =
            string.Create(CultureInfo.InvariantCulture, $"{characterDesign.CharacterDesignName}-{record.CharacterId}");
        // The rules come from the design, as a new member has none of its own.
        crew.TakeNewActions(
            CharacterManager.GetCharacterDesignActionsByCharacterDesignId(characterDesign.CharacterDesignId));
        crew.CurrentRoom = room;
        // Friends that a boarder summons stand on the enemy's ship.
        var ship = (ShipBattleEntity)room.shipEntity!;
        // The ship takes the member in before it is put into one of the ship's rooms.
        ship.AddCharacterToThisShip(crew);
        ship.PutIntoRoom(crew, room);
        frames.AddAndroidObject(crew);
        if (!frames.frameSkipping)
        {
            // An animation id of 0 means that the item has none, so the common one is used.
            var arrival = loaded?.ItemDesign is { AnimationId: not 0 and var animation }
                ? AnimationManager.GetAnimationByID(animation)
                : null;
            AnimationManager.CreateAnimationObject(arrival
                    ?? AnimationManager.Instance.GetAnimationByKey("TeleportAnimationArrived"),
                "AnimationObjectNew", crew.BeamPlace, crew.Object.Parent);
        }
        return crew;
    }
}
