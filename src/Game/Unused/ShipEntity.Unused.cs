using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class ShipEntity
{
    public List<CharacterEntity> AlliedCharacterEntities =>
        characterEntities.FindAll(static crew => crew.Character.IsBorrowedCrew);
    public List<CharacterEntity> DonatedOwnedCharacterEntities =>
        characterEntities.FindAll(static crew => crew.Character.IsOwnCrewDonatedToFleet);

    /// <summary>The first whose cells include the crew member's.</summary>
    public RoomEntity? FindRoomEntityWithCharacter(CharacterEntity characterEntity) =>
        roomEntities.Find(room => characterEntity.currentGrid is { } cell && room.occupiedGrids.Contains(cell));

    /// <summary>
    /// Cells around an entity that belong to rooms with several rows. The radius counts hundredths of a cell.
    /// </summary>
    public List<Grid> GetGridsWithinRadiusOfPosition(GameEntity target, double radius)
    {
        var found = new List<Grid>();
        FindGridsWithinRadiusOfPosition(target, radius, found);
        return found;
    }

    public List<Grid> GetAllGridsFromPositionByRadius(Vector2Double position, double radius)
    {
        var (left, right, top, bottom) = Around(position.x, position.y, radius);
        return CellsOf(left, right, top, bottom);
    }

    public void SetRoomLayersOpacity(float alpha)
    {
        roomLayer.Get<OpacityGroup>()!.Alpha = alpha;
        frameLayer.Get<OpacityGroup>()!.Alpha = alpha;
    }

    /// <summary>The more rooms have an outer part, the thinner the skin.</summary>
    public void UpdateSkinOpacity()
    {
        var ramp = DEFAULT_SKIN_OPACITY;
        var step = SKIN_OPACITY_BASE_MOD;
        for (var i = 0; i < RoomsWithExterior.Count; i++)
        {
            ramp -= step;
            step /= 2;
        }
        QVShip.skinMaterial?.Set("_OpacityRamp", ramp);
    }

    /// <summary>Makes the ship's materials again after a change of its colours.</summary>
    public void RefreshSharedMaterial()
    {
        QVShip.MakeMaterials();
        shipInterior.Get<Image>()!.Material = QVShip.LightingMaterial;
        shipExterior.Get<Image>()!.Material = QVShip.LightingMaterial;
    }
}
