using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Which picture or animation a room shows in its present state.</summary>
public partial class RoomEntity
{
    /// <summary>Plays the animation of the room's inside.</summary>
    public FrameAnimation? Player => Object.Get<FrameAnimation>();

    /// <summary>Whether a storage room shows how full it is, and otherwise keeps still.</summary>
    protected bool ShowsFill =>
        Room is { RoomDesign: { } design } room && RoomManager.ShowsFill(design, room.CurrentSkin);

    public void Wear(RoomLook look)
    {
        interiorSprite = look.interiorSprite;
        exteriorSprite = look.exteriorSprite;
        interiorDestroyedSprite = look.interiorDestroyedSprite;
        exteriorDestroyedSprite = look.exteriorDestroyedSprite;
        interiorAnim = look.interiorAnim;
        exteriorAnim = look.exteriorAnim;
        interiorActivateAnim = look.interiorActivateAnim;
        exteriorActivateAnim = look.exteriorActivateAnim;
        interiorDestroyedAnim = look.interiorDestroyedAnim;
        exteriorDestroyedAnim = look.exteriorDestroyedAnim;
    }

    /// <summary>Stops any animation and shows the picture of the present state.</summary>
    /// <param name="customColorEnabled">Changes nothing: the look follows the room's state alone.</param>
    public virtual void RefreshImage(bool customColorEnabled = false)
    {
        Player.OrNull()?.Stop();
        if (Room?.constructing == true)
        {
            ShowInterior(RoomDesign?.ConstructionSprite);
            return;
        }
        ShowInterior(inventoryRoomDesign?.InteriorSprite ?? interiorSprite);
        if (exterior.IsAlive() && exteriorSprite != null) exterior.SetImageSprite(exteriorSprite);
        if (interiorAnim == null || Room == null) return;
        PlayIdleAnimation();
        if (ShowsFill) SetRoomAnimationFrame();
    }

    /// <summary>The room fires, or does what it was charged for.</summary>
    public void RunActivateAnimation()
    {
        if (Room is not { constructing: false }) return;
        if (interiorActivateAnim is { AnimationSprites.Count: > 0 })
            PlayOnce(Object, interiorActivateAnim, EndInteriorActivateAnimation);
        if (exteriorActivateAnim is { AnimationSprites.Count: > 0 } && exterior.IsAlive()
            && exterior.Get<FrameAnimation>()?.IsPlaying != true)
            PlayOnce(exterior, exteriorActivateAnim, EndExteriorActivateAnimation);
    }

    public virtual void EndInteriorActivateAnimation()
    {
        if (Room is not { constructing: false }) return;
        if (interiorAnim == null) ShowInterior(interiorSprite);
        else PlayIdleAnimation();
    }

    public virtual void EndExteriorActivateAnimation()
    {
        if (Room is { constructing: false } && exterior.IsAlive()) exterior.SetImageSprite(exteriorSprite);
    }

    /// <summary>Shows by the frame of its animation how much is in store.</summary>
    public virtual void SetRoomAnimationFrame()
    {
        if (!ShowsFill || Room is not { RoomStatus: RoomStatus.Normal, RoomDesign: { } design }
                || shipEntity.OrNull()?.QVShip is not { } ship
                || Player is not { Frames.Count: > 0 } player)
            return;
        var (amount, capacity) = design.ManufactureType switch
        {
            ItemType.Mineral => (ship.TotalMinerals, ship.MineralCapacity),
            ItemType.Gas => (ship.TotalGas, ship.GasCapacity),
            ItemType.Equipment => (ship.TotalItemSpaceUsed, ship.ItemCapacity),
            var other => (ship.GetAllItemsByType(other).Sum(static item => item.Quantity), StoreCapacity(other)),
        };
        player.Stop();
        var last = player.Frames.Count - 1;
        player.Frame = amount <= 0 || capacity <= 0 || last == 0
            ? 0
            : Math.Clamp((int)MathF.Ceiling(amount / ((float)capacity / last)), 0, last);
    }

    private int StoreCapacity(ItemType goods) => shipEntity!.roomEntities
        .Where(room => room.Room is { RoomType: RoomType.Storage, RoomStatus: not RoomStatus.Building } store
            && store.RoomDesign!.ManufactureType == goods)
        .Sum(static room => room.RoomDesign!.Capacity);

    /// <summary>Blinks a few times, as after a failed escape.</summary>
    public void AnimateBlink(int blinks, float time) => Run(SharedManager.BlinkSpriteCoroutine(Object, blinks, time));

    /// <summary>
    /// The room's picture is mirrored: its design asks for it, or it goes with a mirrored ship. Both together cancel
    /// out.
    /// </summary>
    internal bool IsMirrored
    {
        get
        {
            if (RoomDesign is not { } design) return false;
            var isDrawnTurned = design.Metadata?.FlipInteriorSprite == true;
            var turnsWithShip = design.FlipOnEnemyShip && shipEntity.OrNull()?.isFlipped == true
                && Room?.RoomStatus == RoomStatus.Normal;
            return isDrawnTurned != turnsWithShip;
        }
    }

    private void PlayIdleAnimation()
    {
        var player = AnimationManager.AddAnimationToObject(Object, interiorAnim);
        player.Loops = true;
    }

    private void ShowInterior(SpriteDesign? sprite)
    {
        if (Object.Get<Image>() is not { } image) return;
        image.Sprite = sprite?.EngineSprite;
        image.FlipX = IsMirrored;
        image.Material = RoomDesign?.IsSingleGrid == true ? shipEntity.OrNull()?.QVShip.unlitShipHsbMaterial : null;
    }

    private static void PlayOnce(SceneObject thing, QVAnimation animation, Action end)
    {
        var player = AnimationManager.AddAnimationToObject(thing, animation);
        player.Loops = false;
        player.Ended.Clear();
        player.Ended.Add(player, end);
    }
}
