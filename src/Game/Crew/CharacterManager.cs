using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's crew: who belongs to it, what it can learn, and everything the player does with it.</summary>
public sealed partial class CharacterManager : SingletonManager<CharacterManager>
{
    public const int MAX_CHARACTER_LEVEL = 40;

    /// <summary>The player's crew and its rules have been fetched.</summary>
    [PerSession] public static partial bool downloaded { get; set; }

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    public QVCharacter? GetCharacterByID(int characterID) =>
        Ship?.QVMainCharacters.FirstOrDefault(member => member.CharacterId == characterID);
    public List<QVCharacter> GetAllCharacters() => [.. Ship?.Characters ?? []];

    /// <summary>Takes a new crew member on board, or updates one who is already there.</summary>
    public void AddCharacter(QVCharacter character)
    {
        character.InitializeCharacter();
        if (Ship is not { } ship || character is not QVMainCharacter own) return;
        if (GetCharacterByID(own.CharacterId) is { } held) Map(held, own);
        else
        {
            // The room may have been stowed while the answer was on its way.
            if (ship.GetRoomByRoomId(own.RoomId) is { RoomStatus: RoomStatus.Inventory }) own.RoomId = 0;
            ship.QVMainCharacters.Add(own);
            ship.InitializeItemsForCharacter(own);
            // Lent crew isn't the player's, and doesn't count as met.
            if (own.OwnerShipId != ship.ShipId) return;
            var met = UserManager.Instance.user.UnlockedCharacterDesignIds;
            if (!met.Contains(own.CharacterDesignId)) met.Add(own.CharacterDesignId);
        }
    }

    public bool RemoveCharacter(int characterId) =>
        Ship is { } ship
        && ship.QVMainCharacters.FirstOrDefault(member => member.CharacterId == characterId) is { } gone
        && ship.QVMainCharacters.Remove(gone);

    /// <summary>Takes a crew member off the list and off the ship.</summary>
    private void Leave(int characterId)
    {
        RemoveCharacter(characterId);
        if (IHomeScene.Current?.playerShipEntity.OrNull() is not { } ship
                || ship.GetCharacterEntityByCharacterId(characterId).OrNull() is not CharacterMainEntity figure)
            return;
        figure.CurrentRoom.OrNull()?.friendlyCharactersInRoom.Remove(figure);
        ship.characterEntities.Remove(figure);
        figure.RunTeleportAnimation(destroy: true, teleportTarget: null);
    }

    internal void TakeTraining(QVCharacter? news)
    {
        if (news != null) GetCharacterByID(news.CharacterId)?.MapItemData(news);
    }

    /// <summary>Copies a reply into the record that a figure shows.</summary>
    public void UpdateCharacter(CharacterEntity oldCharacter, QVCharacter newQVCharacter)
    {
        Map(oldCharacter.Character, newQVCharacter);
        oldCharacter.UpdateUI();
    }

    /// <summary>A shaft or a wall is no place to stay.</summary>
    public static bool CanStandIn(QVRoom? room) => room is { Locked: false, RoomDesign.IsSingleGrid: false }
        && room.RoomStatus != RoomStatus.Inventory && room.RoomType != RoomType.Lift;

    /// <param name="others">How many crew members are already in the room.</param>
    public static string? RoomObstacle(QVRoom room, int others)
    {
        if (!CanStandIn(room)) return "Nobody can work there.";
        return others >= (room.RoomDesign?.Columns ?? 0) ? "That room is full." : null;
    }

    /// <summary>
    /// Room, rules, skin and battle values are kept. So are changes that show at once, while any of them has yet to
    /// reach the server.
    /// </summary>
    private static void Map(QVCharacter held, QVCharacter news)
    {
        if (ReferenceEquals(held, news)) return;
        held.MapTrainingData(news);
        held.MapDonationData(news);
        held.CharacterName = news.CharacterName;
        held.ShipId = news.ShipId;
        held.OwnerShipId = news.OwnerShipId;
        held.CharacterDesignId = news.CharacterDesignId;
        held.Level = news.Level;
        held.SkillPoints = news.SkillPoints;
        held.Flags = news.Flags;
        held.BoostLevel = news.BoostLevel;
        held.Stamina = news.Stamina;
        if (SimpleManager.IsChanging) return;
        held.AvailableDate = news.AvailableDate;
        held.EquippedItemIds = news.EquippedItemIds;
        Ship?.InitializeItemsForCharacter(held);
    }
}
