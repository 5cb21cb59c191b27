using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Lets the item tab grow into a grid of several lines, and shrink back.</summary>
public sealed partial class FullInventoryController : Component
{
    /// <summary>How much higher the grown tab is.</summary>
    public const float Growth = 100;

    private const double GrowTime = 0.2;

    [PerSession] public static partial FullInventoryController? instance { get; private set; }

    public SceneObject horizontalViewPort = null!;
    public SceneObject verticalViewPort = null!;
    public SceneObject inventoryFrame = null!;
    public SceneObject inventoryButtonContainer = null!;
    public InventoryGridScrollController inventoryGridScrollController = null!;
    public SceneObject openInventoryButton = null!;
    public Image arrowSprite = null!;

    /// <summary>The frame's height, and where the tabs are, while it hasn't grown.</summary>
    private float low, place;

    /// <summary>Whether the tab has grown into the grid.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Lets the tab grow, or shrink back.</summary>
    public void OpenFullInventoryClick()
    {
        IsOn = !IsOn;
        RefreshSwitchingInventoryState();
        SoundManager.Instance.PlaySound("Click.ogg");
    }

    public void Grow()
    {
        if (IsOn) return;
        IsOn = true;
        RefreshSwitchingInventoryState();
    }

    public void Close()
    {
        if (!IsOn) return;
        IsOn = false;
        RefreshSwitchingInventoryState();
    }

    public void Refresh()
    {
        if (IsOn) inventoryGridScrollController.RefreshView();
    }

    public void UpdateFullScreenInventory(List<QVItem> items) => inventoryGridScrollController.UpdateData(items, IsOn);
    public void ShowButtonOpenFullScreenInventory(bool enable) => openInventoryButton.Active = enable;

    protected override void OnCreated()
    {
        if (instance.OrNull() is { } other && other != this) other.Object.Destroy();
        instance = this;
        low = inventoryFrame.Height;
        place = inventoryButtonContainer.AnchoredPosition.Y;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    private void RefreshSwitchingInventoryState()
    {
        var more = IsOn ? Growth : 0;
        horizontalViewPort.Active = !IsOn;
        verticalViewPort.Active = IsOn;
        // The grown grid reaches up to the buttons of the events, so these are hidden.
        MainSceneUIManager.Instance.OrNull()?.ShowEvents(!IsOn);
        Tweens.Current.Animate(this, "height", () => inventoryFrame.Height, height => inventoryFrame.Height = height,
            low + more, GrowTime).With(Ease.QuadOut);
        inventoryButtonContainer.MoveAnchoredTo(inventoryButtonContainer.AnchoredPosition with { Y = place + more },
                GrowTime)
            .With(Ease.QuadOut).Then(Refresh);
        arrowSprite.Object.LocalScale = new Vector3(1, IsOn ? -1 : 1, 1);
        Refresh();
    }
}
