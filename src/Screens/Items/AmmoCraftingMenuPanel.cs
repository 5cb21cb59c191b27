using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a room builds: missiles, craft or androids.</summary>
public sealed partial class AmmoCraftingMenuPanel : MenuPanel
{
    private const float ViewTime = 0.5f;

    private readonly List<AmmoCraftingSelection> ammoCraftingMenuSelections = [];

    public SceneObject ammoCraftingMenuMainPanel = null!, ammoCraftingMenuSelectionsPanel = null!;
    public Button ammoCraftingMenuPageLeftButton = null!, ammoCraftingMenuPageRightButton = null!;
    public Template ammoCraftingMenuSelection = null!;

    /// <summary>The open one; there is never a second.</summary>
    [PerSession] public static partial SceneObject? singletonObject { get; set; }

    /// <summary>The room's object, which must be set before <see cref="ShowMenu"/>.</summary>
    [NotCopied] public SceneObject? selectedRoom { get; set; }

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;
    private static MainSceneUIManager? Hud() => MainSceneUIManager.Instance.OrNull();
    private static bool MayBuild => UserManager.MayAct(static may => may.canBuyAmmo);

    private RoomMainEntity? Entity => selectedRoom.OrNull()?.Get<RoomMainEntity>();
    private QVMainRoom? Room => Entity.OrNull()?.QVMainRoom;

    protected override void OnCreated()
    {
        // A second panel doesn't open over the first, unless that one is closing.
        if (singletonObject.OrNull()?.Get<MenuPanel>() is { isShown: true }) return;
        singletonObject = Object;
        base.OnCreated();
        ammoCraftingMenuTargetQueuePanel.Active = ResearchManager.GetHighestCompletedResearchOfType(
            ResearchDesignType.CollectAll)?.ResearchDesign?.Argument > 1;
        ammoCraftingMenuSelectionsPanel.DestroyChildren();
        for (var i = 0; i < QVMainRoom.MaxKindsOfItems; i++)
        {
            var row = ammoCraftingMenuSelection.Make<AmmoCraftingSelection>(ammoCraftingMenuSelectionsPanel);
            row.index = i;
            row.ammoCraftingMenu = this;
            ammoCraftingMenuSelections.Add(row);
        }
    }

    public override void ShowMenu()
    {
        if (singletonObject != Object)
        {
            Object.Destroy();
            return;
        }
        SwitchAmmoCraftingRoom(step: 0);
        ShowPage(ammoCraftingMenuMainPanel);
        base.ShowMenu();
        Run(Refresh());
    }

    /// <summary>
    /// Goes to the player's next ammunition room. While changes are on their way it waits for them, and the room stays.
    /// </summary>
    /// <param name="step">1 or -1 for the next or the previous room; 0 shows the same one again.</param>
    public void SwitchAmmoCraftingRoom(int step)
    {
        if (step != 0) SoundManager.Instance.PlaySound("Click.ogg");
        if (IsSending) Run(WaitUntilSent(then: null));
        else ConfirmSwitchAmmoRoom(step);
    }

    public void ShowAmmoCraftingMainMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SwitchAmmoCraftingRoom(step: 0);
        ShowPage(ammoCraftingMenuMainPanel);
    }

    public override void CloseMenu()
    {
        cancelDelayTimer = 0;
        if (Room is { ManufactureTimeRemaining: > 0 and var remaining })
            Entity.OrNull()?.DelayedNotificationCheck((float)remaining);
        if (IsSending) Run(WaitUntilSent(Leave));
        else Leave();
    }

    protected override void OnDestroyed()
    {
        selectedRoom = null;
        base.OnDestroyed();
    }

    private void Leave()
    {
        Hud()?.CheckRearm();
        // A view of the whole ship is centred again. A nearer one stays with the room.
        if (MainSceneController.Instance.OrNull() is { view.currentScale: >= 1 } home)
            home.EnvelopCanvasOverShip(home.view.currentScale, ViewTime);
        base.CloseMenu();
    }

    private void ConfirmSwitchAmmoRoom(int step)
    {
        var rooms = (IHomeScene.Current?.playerShipEntity.OrNull()?.roomEntities ?? []).OfType<RoomMainEntity>()
            .Where(static entity => entity.QVMainRoom is
            {
                RoomStatus: RoomStatus.Normal,
                RoomDesign.ManufactureType: ItemType.Missile or ItemType.Craft or ItemType.Android
            }).ToList();
        ammoCraftingMenuPageRightButton.Object.Active = rooms.Count > 1;
        ammoCraftingMenuPageLeftButton.Object.Active = rooms.Count > 1;
        var place = rooms.FindIndex(entity => entity.QVMainRoom!.RoomId == Room?.RoomId);
        if (place >= 0)
        {
            selectedRoom = rooms[(place + step + rooms.Count) % rooms.Count].Object;
            MainSceneController.Instance.OrNull()?.SetFocusTarget(selectedRoom, animate: true, ViewTime, delay: 0,
                Ease.Linear, refocusOnShip: true, final: false);
        }
        UpdateAmmoCraftingMenu();
    }

    private void ShowPage(SceneObject page)
    {
        foreach (var other in (ReadOnlySpan<SceneObject>)
            [
                ammoCraftingMenuMainPanel, ammoCraftingMenuAndroidInfoPanel.Object, skinPanel.Object
            ])
            other.Active = other == page;
    }

    private IEnumerator<Wait> WaitUntilSent(Action? then)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        try
        {
            yield return Wait.Until(() => !IsSending);
        }
        finally
        {
            // The notice must also go when this panel is destroyed, which ends the task.
            AlertController.HideWaitPanel();
        }
        then?.Invoke();
    }
}
