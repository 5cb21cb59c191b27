using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A menu panel that shows one page at a time. Buttons, labels, texts and pages belong together by their order.
/// </summary>
public abstract class TabbedMenuPanel : MenuPanel
{
    public delegate void TabStateChangedDelegate(bool shown, int index);

    public SceneObject[] tabButtons = [];
    public Label[] tabButtonText = [];
    public string[] tabButtonTextStrings = [];
    public SceneObject[] tabPanels = [];

    /// <summary>The template styles the tab buttons itself.</summary>
    public bool customImages;

    /// <summary>-1 while all are hidden.</summary>
    public int currentTab { get; protected set; }

    public TabStateChangedDelegate? tabStateChangedDelegate { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        currentTab = 0;
        var pressed = SpriteDesign.ByKey("chatTagFrameActive");
        var frame = SpriteDesign.ByKey("chatTagFrame");
        for (var i = 0; i < tabButtons.Length; i++)
        {
            if (!customImages)
            {
                tabButtons[i].SetImageSprite(frame, nativeSize: false, imageType: ImageKind.Sliced);
                if (pressed?.EngineSprite is { } sprite && tabButtons[i].Get<Button>() is { } button)
                {
                    button.PressedSprite = sprite;
                    button.DisabledSprite = sprite;
                    button.SelectedSprite = sprite;
                }
            }
            if (i < tabButtonText.Length && i < tabButtonTextStrings.Length && tabButtonTextStrings[i].Length > 0)
                tabButtonText[i].Text = tabButtonTextStrings[i].Translate();
        }
    }

    /// <summary>Tabs can be pressed by their index: <c>click="ShowTab(1)"</c>.</summary>
    public void ShowTab(int tabIndex) => ShowTab(tabIndex, playSound: true);

    public virtual void ShowTab(int tabIndex, bool playSound)
    {
        if (playSound) SoundManager.Instance.PlaySound("RoomSelection.ogg");
        HideAllTabPanels();
        if (tabIndex < 0 || tabIndex >= tabButtons.Length || tabIndex >= tabPanels.Length)
        {
            Log.Error("TabIndex is greater than the number of menu panel tabs or buttons");
            return;
        }
        currentTab = tabIndex;
        SetOpen(tabButtons[tabIndex], open: true);
        tabPanels[tabIndex].Active = true;
        tabStateChangedDelegate?.Invoke(shown: true, tabIndex);
    }

    public void HideAllTabPanels()
    {
        currentTab = -1;
        for (var i = 0; i < tabPanels.Length; i++)
        {
            tabStateChangedDelegate?.Invoke(shown: false, i);
            tabPanels[i].Active = false;
        }
        foreach (var button in tabButtons) SetOpen(button, open: false);
    }

    /// <summary>Chooses the tab with which the chat opens.</summary>
    public void SetCurrentTab(ChatMenuTab tab) => currentTab = (int)tab;

    /// <summary>The open tab can't be pressed and stays lit.</summary>
    internal static void SetOpen(SceneObject tab, bool open)
    {
        var button = tab.Get<Button>()!;
        button.IsSelected = open;
        button.Interactable = !open;
    }
}
