using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One item in the inventory. An immunity item shows how long it can't be used again.</summary>
public sealed partial class EquipmentInventoryItem : Component, IPointerTarget
{
    private GameTask? countdown;

    /// <summary>
    /// Whether the item is marked as new. It stays so while the tab is open, although it counts as seen from then on.
    /// </summary>
    private bool isMarked;

    [NotCopied] public QVMainItem? item { get; set; }

    /// <summary>
    /// What is seen of it. In the bar only cells in view have these parts: <see cref="ItemShelf"/> lends them.
    /// </summary>
    public Button? equipmentButton;
    public Label? equipmentText;
    public SceneObject? newMarker;

    /// <summary>A line in the colour of the item's rarity.</summary>
    public Graphic? rarityLine;

    /// <summary>Time until the item can be used again.</summary>
    public SceneObject? notification;
    public Label? notificationText;

    /// <summary>A cell of the grid over the whole screen, which is used again and again.</summary>
    public bool fullScreenInventory;

    /// <summary>Items that can be worn or fitted also show how many are in use.</summary>
    public static string CountOf(QVMainItem item) => item.CanBeWorn
        || item.ItemDesign?.ItemSubType is ItemSubType.Module or ItemSubType.Sticker or ItemSubType.ShipSkin
        ? item.QuantityDisplayString : item.Quantity.ToString(CultureInfo.InvariantCulture);

    public void Show(QVMainItem shown)
    {
        item = shown;
        ShowPicture(shown.ItemDesign?.ImageSprite);
        ShowCount();
        ImmunityCooldownCheck();
    }

    /// <summary>Takes the parts of a face, or gives them back.</summary>
    public void Wear(ItemFace? face)
    {
        equipmentButton = face?.equipmentButton;
        equipmentText = face?.equipmentText;
        newMarker = face?.newMarker;
        rarityLine = face?.rarityLine;
        notification = face?.notification;
        notificationText = face?.notificationText;
        if (face == null) StopRoutine();
        else if (item is { } shown)
        {
            ShowPicture(shown.ItemDesign?.ImageSprite);
            ShowCount(shown);
            ImmunityCooldownCheck();
        }
    }

    /// <summary>The count and whether the item is new.</summary>
    public void ShowCount()
    {
        if (item is not { } shown) return;
        isMarked = shown.IsNew;
        ShowCount(shown);
    }

    public void OpenItemOptionsMenu() => MainSceneUIManager.Instance.OrNull()?.OpenItemOptionsMenu(this);

    public void ImmunityCooldownCheck()
    {
        if (item?.ItemDesign is not { } design || !equipmentButton.IsAlive()) return;
        StopRoutine();
        if (design.ItemSubType == ItemSubType.Immunity) countdown = Run(CountDown());
    }

    /// <summary>Drags take the item out of the inventory or scroll its list.</summary>
    public bool Takes(PointerKind kind) => kind is PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag;

    public void Handle(PointerKind kind, PointerEvent pointer) =>
        MainSceneUIManager.Instance.OrNull()?.EquipmentInputEvent(Object, kind, pointer);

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
            if (isLocked && notificationText.IsAlive())
                notificationText.Text =
                    SharedManager.ConvertTimeToString((int)left.TotalSeconds, TimeFormat.Suffix, showSeconds: true);
            ShowPicture(isLocked ? SpriteDesign.ByKey("immi_lock") : item?.ItemDesign?.ImageSprite);
            yield return Wait.Seconds(1);
        }
    }

    private void ShowCount(QVMainItem shown)
    {
        if (!equipmentText.IsAlive()) return;
        var color = (shown.ItemDesign?.Rarity ?? default).RarityColor();
        equipmentText.Text = CountOf(shown);
        equipmentText.Color = color;
        if (rarityLine.IsAlive()) rarityLine.Color = color;
        if (newMarker.IsAlive()) newMarker.Active = isMarked;
    }

    private void ShowPicture(SpriteDesign? picture) => equipmentButton.OrNull()?.Get<Image>().SetImageSprite(picture);
}
