namespace Quorvane.Game;

/// <summary>The crew member's owner, the ship that it serves, and what may be done with it.</summary>
public partial class QVCharacter
{
    public const string Trains = "This crew member is training.";

    /// <summary>The time for which crew is lent.</summary>
    public static readonly TimeSpan Deployment = TimeSpan.FromHours(24);

    public bool IsOwnedByPlayer => OwnerShipId == CurrentPlayer.Instance.Ship?.ShipId;
    public bool IsBorrowedCrew => !IsOwnCrew;
    public bool DeploymentExpired => SharedManager.CurrentTime(checkBattleTime: true) - DeploymentDate >= Deployment;
    public double DeploymentTimeRemaining => (DeploymentDate + Deployment - SharedManager.CurrentTime()).TotalSeconds;
    public bool IsOwnCrewDonatedToFleet => IsOwnCrew && !DeploymentExpired;
    public bool IsOwnCrewNotDonated => IsOwnCrew && DeploymentExpired;

    /// <summary>The player wants to keep it.</summary>
    public virtual bool IsFavourite => (Flags & (int)CharacterFlags.Favourite) != 0;

    public bool CanBeEnhanced => !IsCaptain && IsOwnCrewNotDonated && IsAvailable && !IsTraining;
    public virtual bool CanBeDestroyed => CanBeEnhanced && !IsFavourite;

    /// <summary>Why the player can't give it up.</summary>
    public string? LeavingObstacle
    {
        get
        {
            if (CanBeDestroyed) return null;
            if (IsFavourite) return "You have locked this crew member as a favourite.";
            if (IsTraining) return Trains;
            if (IsOwnCrewDonatedToFleet) return "This crew member is on loan to a fleet.";
            return "This crew member can't leave now.";
        }
    }

    /// <summary>Crew in training stays in the gym, and goes back to one after its gym was stowed.</summary>
    public string? PostObstacle(QVRoom? room) =>
        IsTraining && (RoomId != 0 || room?.RoomType != RoomType.Training) ? Trains : null;

    public bool CanBeBlended => RoomId == 0 && CanBeDestroyed;

    /// <summary>It serves on its owner's ship, or the player owns it.</summary>
    private bool IsOwnCrew => ShipId == OwnerShipId || IsOwnedByPlayer;

    /// <summary>Takes over how long it is lent.</summary>
    public void MapDonationData(QVCharacter updated) => DeploymentDate = updated.DeploymentDate;

    /// <summary>
    /// Whether it can be used up to improve another one of the same kind: it must be free, at no higher level and never
    /// boosted.
    /// </summary>
    public bool CanBeConsumedBy(QVCharacter other) =>
        CharacterId != other.CharacterId && Level <= other.Level && BoostLevel == 0 && CanBeEnhanced
            && CharacterDesign is { } design
            && design.RootCharacterDesignId == other.CharacterDesign?.RootCharacterDesignId;
}
