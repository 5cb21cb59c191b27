using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The stack of menu panels: opens them by the name of their template and answers what scenes ask about them.
/// </summary>
public static partial class MenuPanelController
{
    public const string TemplateFolder = "MenuPrefabs/";

    /// <summary>Whether panels can be made.</summary>
    [PerSession(Start = true)] public static partial bool AllowMenuPanelOpening { get; set; }

    private static List<MenuPanel> Panels => UIHierarchyController.GetHierarchyElements<MenuPanel>();

    /// <summary>
    /// Null while opening is off, and also, without <paramref name="allowDuplicate"/>, if the panel is already open.
    /// </summary>
    public static SceneObject? OpenMenuPanel(string panelName, SceneObject? parentTransform,
        bool allowDuplicate = false)
    {
        if (!AllowMenuPanelOpening || (!allowDuplicate && IsOpen(panelName))) return null;
        var panel = Make(panelName, parentTransform);
        panel.Object.Active = true;
        panel.ShowMenu();
        return panel.Object;
    }

    /// <summary>
    /// Makes another panel, lets its caller fill it, then shows it. While panels can't open nothing happens.
    /// </summary>
    /// <param name="name">Its template, if that isn't named after the class.</param>
    public static void Open<T>(Action<T>? fill = null, string? name = null) where T : MenuPanel
    {
        if (!AllowMenuPanelOpening) return;
        var panel = (T)Make(name ?? typeof(T).Name, GameController.CurrentSceneController?.GetMenuPanel());
        panel.Object.Active = true;
        fill?.Invoke(panel);
        panel.ShowMenu();
    }

    /// <summary>A panel on the stack that its caller fills and then activates and shows.</summary>
    /// <param name="allowDuplicate">Changes nothing: another panel is made even if one is open.</param>
    public static SceneObject? CreateMenuPanel(string panelName, SceneObject? parentTransform,
        bool allowDuplicate = false) =>
            AllowMenuPanelOpening ? Make(panelName, parentTransform).Object : null;

    public static SceneObject? ReplaceWithMenuPanel(string panelName, SceneObject? parentTransform,
        bool allowDuplicate = false)
    {
        if (!AllowMenuPanelOpening) return null;
        foreach (var panel in Panels) panel.CloseMenu();
        return OpenMenuPanel(panelName, parentTransform, allowDuplicate);
    }

    /// <summary>All close in the same way as the first one.</summary>
    public static void CloseAllMenuPanels()
    {
        if (GetRootMenuPanel() is { } root) CloseAllMenuPanels(root.animationMode);
    }

    public static void CloseAllMenuPanels(MenuPanel.AnimationMode animationMode)
    {
        foreach (var panel in Panels)
        {
            panel.animationMode = animationMode;
            panel.CloseMenu();
        }
    }

    /// <summary>Closes what is over an open panel, and returns the panel; null if it isn't open.</summary>
    public static T? Uncover<T>() where T : class
    {
        var panels = Panels;
        var at = panels.FindLastIndex(static panel => panel is T);
        if (at < 0) return null;
        foreach (var panel in panels[(at + 1)..]) panel.CloseMenu();
        return panels[at] as T;
    }

    /// <summary>
    /// Escape, or a tap outside the panel: it may have a question first, or another page to go back to.
    /// </summary>
    public static void LeaveTop()
    {
        if (GetVisibleMenuPanel() is { } top) top.BackButtonPressed();
        else GoBack();
    }

    /// <summary>Closes the top panel without the question that it may have.</summary>
    public static void GoBack() => ReturnToPreviousPanel();

    public static void ReturnToPreviousPanel()
    {
        if (GetVisibleMenuPanel() is { } top) top.CloseMenu();
        else GameController.CurrentUIManager?.UIMenuVisible(isVisible: false, UIMenuEvent.None, panel: null);
    }

    public static bool IsMenuPanelOpen => UIHierarchyController.Any<MenuPanel>(static p => p.isShown);

    public static bool IsChildMenuPanel(MenuPanel menuPanel) =>
        Panels is { Count: > 1 } panels && panels[0] != menuPanel;

    /// <summary>At most one panel is open.</summary>
    public static bool IsLastMenuPanel => Panels.Count < 2;

    public static MenuPanel? GetVisibleMenuPanel() => Panels.LastOrDefault();

    public static MenuPanel? GetRootMenuPanel() => Panels.FirstOrDefault();

    public static bool IsCameraPlayerInputAllowed =>
        Configuration.HasFocus
        && !UIHierarchyController.Any<MenuPanel>(static p => p is { isShown: true, allowCameraInput: false });

    public static bool ShouldHideInventory => UIHierarchyController.Any<MenuPanel>(static p => p.shouldHideInventory);

    public static T? GetOpenMenuPanelOfType<T>() where T : MenuPanel => Panels.OfType<T>().FirstOrDefault();

    /// <summary>Whether there is a template for the panel; without one, nothing offers to open it.</summary>
    public static bool Exists(string panelName) => Templates.Current.Find(TemplateFolder + panelName) != null;

    private static bool IsOpen(string panelName) =>
        UIHierarchyController.HierarchyContainsKey(panelName[(panelName.LastIndexOf('/') + 1)..] + "(Clone)");

    private static MenuPanel Make(string panelName, SceneObject? parent)
    {
        var panel = Templates.Current.Get(TemplateFolder + panelName).Make<MenuPanel>(parent);
        UIHierarchyController.AddToHierarchy(panel);
        // The panel is where its template says, in full size, which is also where the opening animation ends.
        if (panel.shouldAutoResize) panel.Object.LocalScale = System.Numerics.Vector3.One;
        return panel;
    }
}
