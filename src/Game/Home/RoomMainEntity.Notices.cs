using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a room of the home scene tells: how far it is, what lies ready, what it lacks.</summary>
public partial class RoomMainEntity
{
    private const float Band = 12;
    private const int SecondsBetweenSigns = 600;

    /// <summary>Makes the marks that only this scene shows.</summary>
    internal void AddMarks()
    {
        notification = Templates.Current.Get("RoomNotification").Make(Object, active: false);
        notificationText = notification.Children[0];
        progressBar = Templates.Current.Get("RoomProgressBarFrame").Make<RoomProgressBar>(Object);
        progressBar.Object.Size = new Vector2(Object.Width - 12, 4);
        progressBar.Object.Active = false;
    }

    /// <summary>A sign tells when a weapon has nothing to fire, or only its own weak shots.</summary>
    public override void CheckNotifications()
    {
        if (!IsAtWork || !notification.IsAlive()) return;
        var lack = Room is { RoomStatus: RoomStatus.Normal, constructing: false, RoomDesign: { IsWeaponRoom: true } design } room ? Lack(room, design) : null;
        notification.Active = lack != null;
        if (lack != null) notificationText!.Get<Label>()!.Key = lack;
    }

    /// <summary>Some weapons have shots of their own besides. Those of a launcher are weak.</summary>
    private string? Lack(QVRoom room, RoomDesign design)
    {
        if (design.HasCharges) return Production.Charges(room, SharedManager.CurrentTime()) < 1 ? "Empty" : null;
        if (!design.IsAmmoRoom || shipEntity!.QVShip.GetAllItemsByType(design.ManufactureType).Exists(item => item.Quantity > 0 && item.ItemDesign?.Rank == design.ItemRank)) return null;
        return design is { MissileDesign: null, CraftDesign: null } ? "Empty" : design.ManufactureType == ItemType.Missile ? "Old Stock" : null;
    }

    private void ShowBar(double value, double most)
    {
        if (!progressBar.IsAlive()) return;
        progressBar.Object.Active = most > 0 && value < most;
        if (progressBar.Object.Active) progressBar.UpdateProgressBar(value, most);
    }

    /// <summary>
    /// A room that was just emptied shows no sign for a while, so that the ship isn't full of them. On the first ship
    /// it comes with the first piece: there the player learns what it means.
    /// </summary>
    private int LeastShown(RoomDesign design) =>
        shipEntity!.QVShip.ShipDesign?.ShipLevel < 2 ? 1 : Math.Clamp((int)(design.ManufactureRate * SecondsBetweenSigns), 1, design.ManufactureCapacity);

    private void ShowProduct(RoomDesign design, int amount)
    {
        if (amount < LeastShown(design))
        {
            resourceObject.OrNone()?.Destroy();
            return;
        }
        if (!resourceObject.IsAlive()) MakeCollectable(Collect);
        resourceObject!.Get<ItemMainEntity>()!.Show(this, design, amount, HasNoSpace);
    }

    private void TakeAway(bool animate)
    {
        var taken = resourceObject.OrNone();
        resourceObject = null;
        if (taken == null) return;
        if (animate && taken.ActiveInScene) taken.Get<ItemMainEntity>()!.FlyAway();
        else taken.Destroy();
    }
}
