using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One item in the inventory. Immunity shows how long it can't be used again.</summary>
public sealed partial class EquipmentInventoryItem : Component, IPointerTarget
{
    private GameTask? countdown;

    [NotCopied] public QVMainItem? item { get; set; }

    public Button equipmentButton = null!;
    public Label equipmentText = null!;
    public SceneObject? newMarker;

    /// <summary>A line in the colour of the item's rarity.</summary>
    public Graphic? rarityLine;

    /// <summary>Time until the item can be used again.</summary>
    public SceneObject? notification;
    public Label? notificationText;

    /// <summary>A cell of the grid over the whole screen, which is used again and again.</summary>
    public bool fullScreenInventory;

    /// <summary>What can be worn or fitted also tells how many are in use.</summary>
    public static string CountOf(QVMainItem item) => item.CanBeWorn || item.ItemDesign?.ItemSubType is ItemSubType.Module or ItemSubType.Sticker or ItemSubType.ShipSkin
        ? item.QuantityDisplayString : item.Quantity.ToString(CultureInfo.InvariantCulture);

    public void Show(QVMainItem shown)
    {
        item = shown;
        ShowPicture(shown.ItemDesign?.ImageSprite);
        ShowCount();
        ImmunityCooldownCheck();
    }

    /// <summary>The count and whether the item is new.</summary>
    public void ShowCount()
    {
        if (item is not { } shown) return;
        var color = (shown.ItemDesign?.Rarity ?? default).RarityColor();
        (equipmentText.Text, equipmentText.Color) = (CountOf(shown), color);
        if (rarityLine.IsAlive()) rarityLine.Color = color;
        if (newMarker.IsAlive()) newMarker.Active = shown.IsNew;
    }

    public void OpenItemOptionsMenu() => MainSceneUIManager.Instance.OrNone()?.OpenItemOptionsMenu(this);

    public void ImmunityCooldownCheck()
    {
        if (item?.ItemDesign is not { } design) return;
        StopRoutine();
        if (design.ItemSubType == ItemSubType.Immunity) countdown = Run(CountDown());
    }

    /// <summary>Drags take the item out of the inventory or scroll its list.</summary>
    public bool Takes(PointerKind kind) => kind is PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag;

    public void Handle(PointerKind kind, PointerEvent pointer) => MainSceneUIManager.Instance.OrNone()?.EquipmentInputEvent(Object, kind, pointer);

    protected override void OnEnabled()
    {
        if (!fullScreenInventory) ImmunityCooldownCheck();
    }

    protected override void OnDisabled() => StopRoutine();

    private void StopRoutine()
    {
        if (notification.IsAlive()) notification.Active = false;
        countdown?.Stop();
        countdown = null;
    }

    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var left = UserManager.Instance.user.CooldownExpiryDate - SharedManager.CurrentTime();
            var isLocked = left >= TimeSpan.Zero;
            if (notification.IsAlive()) notification.Active = isLocked;
            if (isLocked && notificationText.IsAlive()) notificationText.Text = SharedManager.ConvertTimeToString((int)left.TotalSeconds, TimeFormat.Suffix, true);
            ShowPicture(isLocked ? SpriteDesign.ByKey("immi_lock") : item?.ItemDesign?.ImageSprite);
            yield return Wait.Seconds(1);
        }
    }

    private void ShowPicture(SpriteDesign? picture) => equipmentButton.Get<Image>().SetImageSprite(picture);
}
