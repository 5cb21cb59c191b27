using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Crates in rooms: salvage, and on the bridge one that collects everything.</summary>
public partial class RoomMainEntity
{
    private const float SmallCrate = 0.6f, AboveCaptain = 5;

    private void ShowCrate(SpriteDesign? sprite, int count, Action tapped)
    {
        if (!resourceObject.IsAlive()) MakeCollectable(_ => tapped());
        var crate = resourceObject!.Get<ItemMainEntity>()!;
        crate.sourceRoom = this;
        crate.shipEntity = shipEntity;
        crate.quantity = count;
        crate.icon.SetImageSprite(sprite, nativeSize: false);
        crate.amount.Text = count > 0 ? $"{count}" : "";
    }

    private void MakeCollectable(Action<PointerEvent> tapped)
    {
        resourceObject = Templates.Current.Get("ItemMainObject").Make(Object);
        resourceObject.LocalPosition = new Vector3(0, -Band / 2, 0);
        SharedManager.SetEventTrigger(resourceObject, PointerKind.Click, tapped);
    }

    private void ShowSalvage(List<QVResourceGroup> goods)
    {
        ShowCrate(goods[0].GetSpriteForReward(), goods.Sum(static good => good.quantity),
            () => resourceObject.OrNull()?.Get<SalvageEntity>()?.CollectSalvage(updateItems: true));
        resourceObject!.GetOrAdd<SalvageEntity>().room = this;
    }

    /// <summary>
    /// Shows the crate that collects everything, while anything is ready in another room and there is space for it. It
    /// isn't shown on the selected bridge.
    /// </summary>
    private void ShowCollectAll()
    {
        var isReady = shipEntity!.roomEntities.Exists(other => other != this
            && other is RoomMainEntity { resourceObject: { IsDestroyed: false }, HasNoSpace: false });
        if (!isReady || isSelected) RemoveCollectable(animate: false);
        else if (!resourceObject.IsAlive())
        {
            ShowCrate(SpriteDesign.ByKey("All_itemCrate"), count: 0,
                static () => IHomeScene.Current?.CollectAllResources());
            resourceObject!.Name = $"{Object.Name}CollectAllItem";
            // The crate hangs above the captain's place and the sign over it.
            resourceObject.LocalScale = new Vector3(SmallCrate, SmallCrate, 1);
            resourceObject.LocalPosition += new Vector3(0, AboveCaptain, 0);
        }
    }
}
