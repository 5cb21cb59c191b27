/*
 * Gives other code one object through which to reach the home scene's display. Most members
 * forward to a part held in a field, above all frame, while others go to the scene controller or
 * to static state in HomeScene. The fields start out null and have to be filled before a member
 * that uses them is called. The dragging, attachment and animation values are shared by whoever
 * uses HomeScene, so they don't belong to this instance.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The home scene's display as other code reaches it. Its parts do the work.</summary>
public sealed partial class MainSceneUIManager : TempSingleton<MainSceneUIManager>, UIManagerInterface, ILinkedScene
{
    public HudFrame frame = null!;
    public HudMenus menus = null!;
    public HudNotices notices = null!;
    public LoginNotices login = null!;
    public InventoryBar inventory = null!;
    public ResourceActions resources = null!;
    public RoomMenus roomMenus = null!;

    /// <summary>
    /// The attribute's name differs from the field's in its first letter, so keep the string as it
    /// is when renaming the field.
    /// </summary>
    [TemplateName("selectionMenu")] public SelectionMenu SelectionMenu = null!;
    public ResourcePanel resourcePanel = null!;
    public PlayerInfoPanel playerInfoPanel = null!;

    /// <summary>
    /// Looked up at every use, so a replaced controller is picked up by itself. The exclamation
    /// mark silences the compiler but checks nothing: without a controller, the member access that
    /// follows throws.
    /// </summary>
    private static MainSceneController Home => MainSceneController.Instance!;

    public static bool mouseDragging { get => HomeScene.mouseDragging; set => HomeScene.mouseDragging = value; }
    public static bool mouseAttached { get => HomeScene.mouseAttached; set => HomeScene.mouseAttached = value; }
    public static int animatingResources
    {
        get => HomeScene.animatingResources;
        set => HomeScene.animatingResources = value;
    }

    /// <summary>
    /// Worked out at every read. It is false in any state other than Default, even though this
    /// display exists.
    /// </summary>
    public bool IsCurrent => HomeScene.currentMainSceneState == MainSceneState.Default;
    public bool uiReady => frame.uiReady;
    public SceneObject uiGreyScreen => greyScreen.Object;
    public void InitializeUI() => frame.InitializeUI();
    public void CheckUIReady() => frame.CheckUIReady();
    public void InitComplete() => frame.InitComplete();
    public void UpdateEx() => frame.UpdateEx();
    public void UIMenuVisible(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel) =>
        frame.UIMenuVisible(isVisible, menuEvent, panel);
    public void HandleEscapeButtonPress() => frame.HandleEscapeButtonPress();
    public void UpdateStatusPanel() => frame.UpdateStatusPanel();
    public void UpdateInfoPanel() => frame.UpdateInfoPanel();
    public void UpdatePlayerInfo() => playerInfoPanel.UpdatePlayerInfo();
    public void UpdatePowerText() => playerInfoPanel.UpdatePowerText();
    public void AllowMainSceneUpdate() => frame.AllowMainSceneUpdate();
    public void SetNonMenuPanelUIState(bool show) => frame.SetNonMenuPanelUIState(show);
    public void CheckUILayerEnable() => frame.CheckUILayerEnable();
    public void UpdateTopRightLeaguePlayerInfoRankChanged(QVLeague league, bool isUp) =>
        frame.UpdateTopRightLeaguePlayerInfoRankChanged(league, isUp);
    public void GoToScene(string scene, string message = "") => Home.GoToScene(scene, message);
    public void FadeAll(float time) => fadePanel.FadeIn(time);
    /// <summary>
    /// Goes to the static MenuPanelController, not to menus or frame, so it needs none of the
    /// fields here.
    /// </summary>
    public void GoBackOneMenuPanel() => MenuPanelController.GoBack();
}
