namespace Quorvane.Game;

/// <summary>Questions about the crew.</summary>
public partial class QVShip
{
    /// <summary>The player's captain, or else the first crew member.</summary>
    public QVCharacter? PlayerQVCharacter =>
        Array.Find(Characters,
                static member => member.OwnerShipId == CurrentPlayer.Instance.Ship?.ShipId && member.IsCaptain)
        ?? Characters.FirstOrDefault();

    public List<QVCharacter> CharactersOnShip => [.. Characters.Where(static member => member.RoomId != 0)];
    public List<QVCharacter> CharactersInInventory => [.. Characters.Where(static member => member.RoomId == 0)];

    /// <summary>
    /// The crew without those that are lent to the fleet; a starbase counts those that were lent to it.
    /// </summary>
    public List<QVCharacter> OwnedCharactersOnShip
    {
        get
        {
            var isFleets = ShipDesign?.ShipType == ShipType.Alliance;
            return CharactersOnShip.FindAll(member => member.IsOwnCrewNotDonated || IsLent(member));
            bool IsLent(QVCharacter member) => isFleets && member.IsBorrowedCrew && !member.DeploymentExpired;
        }
    }

    public int TotalOwnedCrewOnShip => OwnedCharactersOnShip.Count;
    public int TotalCrew => Characters.Count(member => member.OwnerShipId == ShipId);

    /// <summary>Why no more crew can be hired.</summary>
    public string? RecruitObstacle => TotalCrew < Configuration.MaxNumberOfCharactersOwned
        ? null
        : "Please fire some crew before recruiting new ones.";

    /// <summary>Why no more of the player's crew can live aboard.</summary>
    public string? BedObstacle =>
        TotalOwnedCrewOnShip < CrewCapacity ? null : "There are no beds left. Build more quarters.";

    /// <summary>
    /// Why a crew member can't come aboard from the player's list.
    /// Guests take a bed only at a starbase, where all crew are guests.
    /// </summary>
    public string? BerthObstacle(QVCharacter member)
    {
        var needsNoBed = member.IsBorrowedCrew && ShipDesign?.ShipType != ShipType.Alliance;
        return member.RoomId != 0 || needsNoBed ? null : BedObstacle;
    }

    /// <summary>
    /// Why the ship can't attack. Quarters that were stowed to make room for weapons leave their crew without beds.
    /// </summary>
    public string? BattleObstacle => HullObstacle ?? (TotalOwnedCrewOnShip <= CrewCapacity
        ? null
        : "More crew are aboard than there are beds. Place more quarters, or stow some crew.");

    public QVCharacter? GetCharacterbyCharacterId(int characterId) =>
        Array.Find(Characters, member => member.CharacterId == characterId);
    public bool HasCharacter(int characterId) => GetCharacterbyCharacterId(characterId) != null;
    public int CountCharactersByCharacterDesign(int characterDesignId) =>
        Characters.Count(member => member.CharacterDesignId == characterDesignId);
}
