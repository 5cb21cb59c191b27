namespace Quorvane.Game;

/// <summary>Whose the crew member is, and whom it serves.</summary>
public partial class QVCharacter
{
    private static readonly TimeSpan Deployment = TimeSpan.FromHours(24);

    public bool IsOwnedByPlayer => OwnerShipId == CurrentPlayer.Instance.Ship?.ShipId;
    public bool IsBorrowedCrew => ShipId != OwnerShipId && !IsOwnedByPlayer;
    public bool DeploymentExpired => SharedManager.CurrentTime(true) - DeploymentDate >= Deployment;
    public bool IsOwnCrewDonatedToFleet => IsOwnCrew && !DeploymentExpired;
    public bool IsOwnCrewNotDonated => IsOwnCrew && DeploymentExpired;

    private bool IsOwnCrew => ShipId == OwnerShipId || IsOwnedByPlayer;
}
