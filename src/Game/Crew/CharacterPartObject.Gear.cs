/*
 * Hangs gear on a part of a figure as up to two child pictures: subPart for what is worn and
 * wieldItem for what the hand uses. While an item is wielded, the worn picture is kept but made
 * transparent, and ShowStandardSprite brings it back. Changes to the worn picture end with
 * OutlineGear, which copies its sprite, place and visibility to the line around it.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the part wears and holds.</summary>
public partial class CharacterPartObject
{
    /// <summary>Players can hide headgear.</summary>
    private bool ShowsSubPart =>
        Picture.Enabled && (Type != CharacterPartType.Head || !Configuration.CrewHeadgearDisabled);

    private Vector3 SubPartPlace => new(0, Object.Height / 2, 0);

    /// <summary>A picture over the part.</summary>
    public void CreateSubPart(SpriteDesign? itemSprite)
    {
        if (itemSprite == null) return;
        if (!subPart.IsAlive()) subPart = MakeChild();
        subPart.Name = itemSprite.SpriteKey;
        subPart.SetImageSprite(itemSprite);
        subPart.LocalPosition = SubPartPlace;
        subPart.Get<Image>()!.Enabled = ShowsSubPart;
        // Comes after sprite, place and visibility are set, because the outline copies all three.
        OutlineGear();
        // A child that was just made has no material yet; this gives it the glow or wound that the
        // part already shows.
        ShowLook();
    }

    public void WearView(SpriteDesign? itemSprite, ItemSubType subType)
    {
        // A null sprite leaves the gear as it was, but a weapon still switches the part to its
        // action picture.
        CreateSubPart(itemSprite);
        if (subType == ItemSubType.EquipmentWeapon) ShowActionSprite();
    }

    public void DestroySubPart()
    {
        subPart.OrNull()?.Destroy();
        subPart = null;
        // With subPart cleared, this removes the line that ran round the gear.
        OutlineGear();
    }

    /// <summary>Puts a weapon or a tool into the hand; what is worn there makes room for it.</summary>
    public void WieldItem(string itemName)
    {
        ShowActionSprite();
        if (!wieldItem.IsAlive()) wieldItem = MakeChild();
        wieldItem.Active = true;
        wieldItem.Name = itemName;
        wieldItem.SetImageSprite(SpriteManager.GetSpriteByKey(itemName));
        // With a part 20 wide and 16 high and an item 10 wide, the place is x = 10 + 5 - 3 = 12
        // and y = 12 + 1 = 13.
        wieldItem.LocalPosition = new(Object.Width / 2 + wieldItem.Width / 2 - 3, Object.Height * 0.75f + 1, 0);
        if (!subPart.IsAlive()) return;
        // Transparent, not disabled: OutlineGear reads the alpha of 0 and hides the line too.
        subPart.Get<Image>()!.Color = Color.Clear;
        subPart.LocalPosition = wieldItem.LocalPosition;
        subPart.LocalRotation = 0;
        OutlineGear();
    }

    public void HideItem() => ShowStandardSprite();

    /// <summary>The picture of worn equipment; null while the hand holds something instead.</summary>
    private Image? SeenGear => wieldItem.OrNull() is { Active: true } ? null : subPart.OrNull()?.Get<Image>();

    public void SetSubPartColor(Color color)
    {
        // Skips worn gear while the hand is in use, since a new colour would make the hidden
        // picture visible again.
        SeenGear.OrNull()?.Color = color;
        if (wieldItem.IsAlive()) wieldItem.Get<Image>()!.Color = color;
    }

    public void SetSubPartAlpha(float alpha)
    {
        SeenGear.OrNull()?.Alpha = alpha;
        if (wieldItem.IsAlive()) wieldItem.Get<Image>()!.Alpha = alpha;
    }

    private SceneObject MakeChild()
    {
        var child = new SceneObject("Gear", Object) { Layer = Object.Layer };
        var image = child.Add<Image>();
        image.SortingLayer = Picture.SortingLayer;
        image.SortingOrder = Picture.SortingOrder;
        return child;
    }
}
