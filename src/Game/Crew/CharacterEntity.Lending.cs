using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Crew that was lent: whose it is, for how long, and how it goes home.</summary>
public partial class CharacterEntity
{
    public void StartDonationTimer()
    {
        if (Object.ActiveInScene)
            CountDownTo(Character.DeploymentDate + QVCharacter.Deployment, DonationTimerExpired);
    }

    /// <summary>Ends the lending at once, because its owner or the borrower has left the fleet.</summary>
    public void ForceDonationExpire()
    {
        Character.DeploymentDate = SharedManager.CurrentTime() - QVCharacter.Deployment;
        notification.OrNull()?.StopNotificationTimer();
        DonationTimerExpired();
    }

    /// <summary>A guest leaves; the player's own crew is free again.</summary>
    public void DonationTimerExpired()
    {
        if (Character.IsBorrowedCrew)
        {
            RemoveDonatedCrew(destroy: true, teleportTarget: null);
            return;
        }
        if (CurrentRoom.IsAlive())
        {
            // Lent crew was in the office, and now waits in the inventory.
            CharacterManager.StoreCharacter(this);
            GameController.CurrentUIManager?.UpdateAllResourcePanels();
            return;
        }
        Character.RoomId = 0;
        DestroyNotification();
        SetCharacterPartBorderColor(CharacterPartBorderColor.Black);
        ApplyGroupColor();
    }

    /// <summary>Takes lent crew out of its room.</summary>
    /// <param name="destroy">It goes home for good, and leaves the player's crew.</param>
    /// <param name="teleportTarget">Otherwise, the room in which it turns up.</param>
    public virtual void RemoveDonatedCrew(bool destroy, RoomEntity? teleportTarget)
    {
        if (destroy)
        {
            shipEntity.OrNull()?.characterEntities.Remove(this);
            CharacterManager.Instance.RemoveCharacter(Character.CharacterId);
        }
        if (CurrentRoom.OrNull() is { } room)
        {
            RunTeleportAnimation(destroy, teleportTarget);
            room.friendlyCharactersInRoom.Remove(this);
        }
        else if (destroy) Object.Destroy();
        GameController.CurrentUIManager?.UpdateUI();
    }

    /// <summary>Vanishes, for ever or to turn up in another room.</summary>
    public void RunTeleportAnimation(bool destroy, RoomEntity? teleportTarget)
    {
        var (layer, ship) = (Object.Parent, shipEntity);
        Object.Active = false;
        Beam("TeleportAnimationSent", layer, () =>
        {
            if (destroy) Object.Destroy();
            else if (teleportTarget.IsAlive() && ship.IsAlive() && Object.IsAlive())
            {
                Object.Active = true;
                var arrived = CharacterManager.Instance.MoveCrewToRoom(this, teleportTarget, ship);
                arrived.Beam("TeleportAnimationArrived", arrived.Object.Parent, endAction: null);
                arrived.InitializeAnimation();
            }
        });
    }

    /// <summary>Guests wear their fleet's emblem and a green outline.</summary>
    public void InitializeAlliance()
    {
        if (Character.IsBorrowedCrew && GetAllianceSprite() is { } sprite)
        {
            if (allianceIcon.IsAlive())
            {
                allianceIcon.Active = true;
                var height = allianceIcon.Height;
                allianceIcon.SetImageSprite(sprite, nativeSize: false);
                allianceIcon.Size = new Vector2(height * sprite.Width / Math.Max(1, sprite.Height), height);
            }
            SetCharacterPartBorderColor(CharacterPartBorderColor.Green);
            return;
        }
        DestroyAllianceIcon();
        SetCharacterPartBorderColor(CharacterPartBorderColor.Black);
    }

    public virtual SpriteDesign? GetAllianceSprite() => shipEntity.OrNull()?.QVShip.AllianceSprite;

    public void DestroyAllianceIcon()
    {
        allianceIcon.OrNull()?.Destroy();
        allianceIcon = null;
    }

    public void DestroySuperPowerIcon()
    {
        superPowerIcon.OrNull()?.Destroy();
        superPowerIcon = null;
    }

    /// <summary>The middle of a teleport's beam, so high that the beam stands on the floor.</summary>
    public Vector3 BeamPlace => Object.Position + new Vector3(0, (float)Width / 4, 0);

    private void Beam(string key, SceneObject? layer, Action? endAction) =>
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key), "AnimationObjectNew",
            BeamPlace, layer, endAction: endAction);
}
