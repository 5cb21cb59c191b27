using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Notices on a room of the home scene: its progress, goods that are ready, and what it lacks.</summary>
public partial class RoomMainEntity
{
    private const float Band = 12;
    private const int SecondsBetweenSigns = 600;

    /// <summary>Makes the marks that only the home scene shows.</summary>
    internal void AddMarks()
    {
        notification = Templates.Current.Get("RoomNotification").Make(Object, active: false);
        notificationText = notification.Children[0];
        progressBar = Templates.Current.Get("RoomProgressBarFrame").Make<RoomProgressBar>(Object);
        progressBar.Object.Size = new Vector2(Object.Width - 12, 4);
        progressBar.Object.Active = false;
    }

    /// <summary>Shows a sign if a weapon has nothing to fire, or only its own weak shots.</summary>
    public override void CheckNotifications()
    {
        if (!IsAtWork || !notification.IsAlive()) return;
        var lack = Room is
        {
            RoomStatus: RoomStatus.Normal, constructing: false,
            RoomDesign: { IsWeaponRoom: true } design
        } room
            ? Lack(room, design)
            : null;
        notification.Active = lack != null;
        if (lack != null) notificationText!.Get<Label>()!.Key = lack;
    }

    /// <summary>
    /// The word for what the room lacks; null if it lacks nothing. Some weapons also have shots of their own, and those
    /// of a launcher are weak.
    /// </summary>
    private string? Lack(QVRoom room, RoomDesign design)
    {
        if (design.HasCharges) return Production.Charges(room, SharedManager.CurrentTime()) < 1 ? "Empty" : null;
        if (!design.IsAmmoRoom || shipEntity!.QVShip.GetAllItemsByType(design.ManufactureType)
                .Exists(item => item.Quantity > 0 && item.ItemDesign?.Rank == design.ItemRank))
            return null;
        if (design is { MissileDesign: null, CraftDesign: null }) return "Empty";
        return design.ManufactureType == ItemType.Missile ? "Old Stock" : null;
    }

    private void ShowBar(double value, double max)
    {
        if (!progressBar.IsAlive()) return;
        progressBar.Object.Active = max > 0 && value < max;
        if (progressBar.Object.Active) progressBar.UpdateProgressBar(value, max);
    }

    private void HideBar()
    {
        if (progressBar.IsAlive()) progressBar.Object.Active = false;
    }

    /// <summary>
    /// The fewest goods for which a sign is shown. A room that was just emptied has none for a while, or the ship would
    /// be full of signs. On the first ship one piece is enough: there the player learns what the sign means.
    /// </summary>
    private int MinShown(RoomDesign design) =>
        shipEntity!.QVShip.ShipDesign?.ShipLevel < 2
            ? 1
            : Math.Clamp((int)(design.ManufactureRate * SecondsBetweenSigns), 1, design.ManufactureCapacity);

    private void ShowProduct(RoomDesign design, int amount)
    {
        if (amount < MinShown(design))
        {
            resourceObject.OrNull()?.Destroy();
            return;
        }
        if (!resourceObject.IsAlive()) MakeCollectable(Collect);
        resourceObject!.Get<ItemMainEntity>()!.Show(this, design, amount, HasNoSpace);
    }

    private void RemoveCollectable(bool animate)
    {
        var taken = resourceObject.OrNull();
        resourceObject = null;
        if (taken == null) return;
        if (animate && taken.ActiveInScene) taken.Get<ItemMainEntity>()!.FlyAway();
        else taken.Destroy();
    }
}
