using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Smoke of a new construction, the circles of a weapon's range, and what a printer has made.</summary>
public partial class RoomEntity
{
    public virtual void CreateBuildSmokeParticles()
    {
        if (Templates.Current.Find("SmokeParticleObjectNew") is { } template) MakeParticles(template);
    }

    /// <summary>Along the lower edge, two emitters for each cell and one more.</summary>
    protected virtual void MakeParticles(Template particlePrefab)
    {
        var parent = frame.IsAlive() ? frame : Object;
        for (var i = 0; i <= 2 * (RoomDesign?.Columns ?? 0); i++)
        {
            var smoke = particlePrefab.Make(parent);
            if (smoke.Get<Particles>() is { } particles)
                particles.Sprite = SpriteDesign.ByKey("RoomBuildPartical")?.EngineSprite;
            smoke.LocalPosition = new((float)(HalfCell * i - Width / 2), (float)(-Height / 2), 0);
        }
    }

    public void ToggleRangeMarker(bool active)
    {
        ShowRange(ref maxRangeMarker, active, RoomDesign?.Range ?? 0);
        ShowRange(ref minRangeMarker, active, RoomDesign?.MinRange ?? 0);
        minRangeMarker.OrNull()?.Get<CircleTarget>()?.SetColor(new Color(1, 0, 0));
    }

    /// <summary>Puts a crate into a printer that has made enough since it was last emptied.</summary>
    public void CheckPrint()
    {
        const float crateful = 100, cell = (float)Grid.GRID_WIDTH;
        if (Room is not { RoomStatus: RoomStatus.Normal, CapacityUsed: >= 1 } room
                || RoomDesign is not { RoomType: RoomType.Printer } design || shipEntity.OrNull() is not { } ship)
            return;
        if (UserManager.GetUserFleetCollectionByRoomId(room.RoomId)?.StartDate is not { } collected) return;
        var start = collected > room.ManufactureStartDate ? collected : room.ManufactureStartDate;
        if ((SharedManager.CurrentTime() - start).TotalSeconds * design.ManufactureRate <= crateful) return;
        if (!resourceObject.IsAlive())
        {
            resourceObject = Templates.Current.Get("PrinterCrate").Make(ship.characterLayer);
            resourceObject.Name = Object.Name + "PrintedVorazirItem";
            resourceObject.SetImageSprite(
                SpriteDesign.ByKey(design.ManufactureType == ItemType.Vorazir ? "iconCash" : "PrinterCrateClosed"),
                nativeSize: false);
        }
        if (resourceObject.Get<ItemEntity>() is { } crate) crate.sourceRoom = this;
        resourceObject.Active = true;
        var corner = Object.Rect;
        resourceObject.Position = Object.ToWorldPoint(new Vector3(corner.X + cell / 1.5f, corner.Y + cell / 2.5f, 0));
        resourceObject.SetLast();
    }

    /// <summary>Checks again after the delay plus a random moment, so that not all rooms check at once.</summary>
    public void DelayedNotificationCheck(float delay) => Run(CheckLater(delay));

    /// <summary>Removes the room's parts on other layers of the ship.</summary>
    public void DestroyAll()
    {
        ClearHpBars();
        foreach (var part in (SceneObject?[])
            [
                .. door, logo, text, exterior, frame, timerText, overlay, maxRangeMarker, minRangeMarker
            ])
            part.OrNull()?.Destroy();
    }

    private IEnumerator<Wait> CheckLater(float delay)
    {
        yield return Wait.Seconds(delay + 0.5f + Random.Shared.NextSingle() / 2);
        CheckNotifications();
    }

    private void ShowRange(ref SceneObject? marker, bool active, int range)
    {
        if (!marker.IsAlive())
        {
            if (!active || shipEntity.OrNull() is not { } ship) return;
            marker = Templates.Current.Get("CircleAreaEffect").Make(ship.prefabLayer);
        }
        marker.Active = active && range > 0;
        marker.Get<CircleTarget>()!.Radius = range;
        marker.Position = Object.Position;
    }
}
