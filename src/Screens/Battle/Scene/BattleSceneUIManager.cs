using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The display of a battle. It passes the battle's reports to the parts that show them.</summary>
public sealed class BattleSceneUIManager : BattlePart, UIManagerInterface, IBattleHud, IPurchaseScene
{
    private const float FadeTime = 0.3f;

    public SceneObject uiLayer = null!;
    public SceneObject menuRoot = null!;
    public MenuBlocker greyScreen = null!;

    /// <summary>Belongs to the lessons that explain the battle as a whole, and highlight no part of it.</summary>
    public SceneObject lessons = null!;

    /// <summary>The parts with which the player commands: weapons, crew, escape.</summary>
    public OpacityGroup controls = null!;
    public BattleStatusPanel playerStatus = null!;
    public BattleStatusPanel enemyStatus = null!;
    public BattleClock clock = null!;

    /// <summary>The number of the step, for players who have switched it on in the settings.</summary>
    public Label frameText = null!;
    public BattleAnswer answer = null!;
    public BattleSelection selection = null!;
    public BattleOrders orders = null!;
    public WeaponListManager weapons = null!;
    public BattleCrewBar crew = null!;
    public EscapeButton escape = null!;
    public BattleReplayControls replay = null!;
    public BattleEndPanel end = null!;
    public LowHealthSign lowHealth = null!;

    [NotCopied] public bool allowInput { get; set; }

    /// <summary>The hand holds a weapon's power, an aim or a crew member: the view stands still.</summary>
    public bool isDragging { get; set; }

    public Action<SceneObject, PointerKind, PointerEvent> CrewMouseEvent => selection.CrewMouseEvent;
    public RoomManager.RoomButtonClickDelegate RoomMouseEvent => selection.RoomMouseEvent;
    public SceneObject? selectedCrew => selection.Member?.Object;
    public Template? textPrefab => Templates.Current.Get("MissText");
    public SceneObject? selectionLayer => Scene.frontLayerNew;

    public void Begin(QVBattle battle)
    {
        playerStatus.Show(Own, battle.AttackingQvUser);
        enemyStatus.Show(Enemy, battle.DefendingQvUser);
        clock.Begin(battle);
        frameText.Object.Active = Configuration.BattleFramesEnabled;
        weapons.Show(Own);
        var takesOrders = battle is { isReplay: false, TakesOrders: true } && !Frames.IsRerun;
        // The view makes room for the faces, so there must be none where they aren't seen.
        if (takesOrders) crew.Show(Own);
        ToggleBattleControls(takesOrders);
        replay.Begin(battle);
    }

    /// <summary>New cards of the season are shown before the way home opens.</summary>
    public void BattlePassProgressUpdate()
    {
        if (SeasonManager.HasUnseenPoints && SeasonManager.HasNewRewardUnlocked())
            end.WaitFor(BPProgressTimelineUpdateController.Open);
    }

    public void UpdateBattleUI(int timeLimit, int frame)
    {
        clock.Show(timeLimit - frame);
        if (frameText.Object.Active) frameText.Text = frame.ToString(System.Globalization.CultureInfo.InvariantCulture);
        replay.ShowFrame(frame);
    }

    public void UpdateStatusUI(ShipBattleEntity ship) => (ship.IsAttacker ? playerStatus : enemyStatus).MarkStale();
    public void UpdatePlayerStatusUI() => playerStatus.Refresh();
    public void UpdateEnemyStatusUI() => enemyStatus.Refresh();
    public void SetBattleButtonsState(bool on) => escape.SetState(on);
    public void ShowHazardEffect(float seconds) => clock.WarnOfHazard(seconds);
    public void CancelCrewTarget() => selection.Clear();

    public void ToggleBattleControls(bool on)
    {
        controls.Interactable = on;
        controls.CatchesPointer = on;
        controls.FadeTo(on ? 1 : 0, FadeTime);
    }

    public void ClearInputUI()
    {
        isDragging = false;
        selection.Clear();
    }

    /// <summary>Marks the ship that is seen alone.</summary>
    public void ShowInView(ShipBattleEntity? ship)
    {
        playerStatus.IsInView = ship == Own;
        enemyStatus.IsInView = ship == Enemy;
    }

    public void AskToUseRevive(ShipBattleEntity ship)
    {
        var best = ship.QVShip.Items.Where(item => item.ShipId == ship.QVShip.ShipId && item is
        {
            Quantity: > 0,
            ItemDesign.ItemSubType: ItemSubType.Revive
        }).MaxBy(static item => item.ItemDesign!.Rank);
        if (best == null)
        {
            ship.Frames.Ending.ReviveConfirm(yes: false, ship, item: null);
            return;
        }
        AlertController.ShowOptionPanel("Revive".Translate(),
            "Use {0} to save your ship?".Filled(best.ItemDesign!.ItemDesignName),
            (bool yes) => ship.Frames.Ending.ReviveConfirm(yes, ship, yes ? best : null),
            sprite: best.DisplayedImageSprite);
    }

    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) =>
        greyScreen.Follow(isVisible, menuEvent, panel);

    public void HandleEscapeButtonPress()
    {
        if (MenuPanelController.IsMenuPanelOpen) MenuPanelController.GetVisibleMenuPanel()?.HandleClose();
        else if (selection.Any) selection.Clear();
        else if (Frames.CurrentBattle is { isReplay: true }) replay.Leave();
        else if (end.HasEnded) end.GoOn();
        else AlertController.ShowEscapeMenu();
    }

    public void HandleEnterButtonPress()
    {
        if (AlertController.IsInputAvailable && !MenuPanelController.IsMenuPanelOpen && !TutorialManager.IsDark)
            end.GoOn();
    }
}
