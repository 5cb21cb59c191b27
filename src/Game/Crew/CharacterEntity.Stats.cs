using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A press on the figure shows the crew member's stats, or opens its profile.</summary>
public partial class CharacterEntity
{
    /// <summary>Seconds from the press to the small panel, which comes even if the press is over by then.</summary>
    private const double PanelDelay = 0.3;

    private SceneObject? statsPanel;

    /// <summary>A tap may show its stats.</summary>
    [NotState] public bool showsStats { get; set; } = true;

    /// <summary>A tap opens the crew member's profile instead of the small panel.</summary>
    [NotState] public bool showStatsViaProfile { get; set; }

    /// <summary>Pressed, and not dragged yet.</summary>
    [NotState] public bool showingStatsPanel { get; protected set; }

    public virtual void OnPointerDown()
    {
        if (showStatsViaProfile) return;
        showingStatsPanel = true;
        Run(HoldTimer());
    }

    public virtual void OnPointerUp()
    {
        if (!showStatsViaProfile) return;
        showingStatsPanel = false;
        ShowStatsPanel();
    }

    public virtual void OnPointerBeginDrag() => CloseStatsPanel();

    /// <summary>Makes the figure react to presses from now on.</summary>
    protected internal void AcceptPresses()
    {
        SharedManager.SetEventTrigger(container, PointerKind.Down, _ => OnPointerDown());
        SharedManager.SetEventTrigger(container, PointerKind.Up, _ => OnPointerUp());
        SharedManager.SetEventTrigger(container, PointerKind.BeginDrag, _ => OnPointerBeginDrag());
    }

    public void CloseStatsPanel()
    {
        showingStatsPanel = false;
        statsPanel.OrNull()?.Destroy();
        statsPanel = null;
    }

    /// <summary>Shows the stats, or closes them if they are shown.</summary>
    public virtual void ShowStatsPanel()
    {
        if (!showsStats || shipEntity.IsAlive() && !CurrentRoom.IsAlive()) return;
        if (showStatsViaProfile)
        {
            OpenCrewStatsProfileMenu();
            return;
        }
        if (statsPanel.IsAlive())
        {
            CloseStatsPanel();
            return;
        }
        statsPanel = Templates.Current.Get("CrewStatsPanel").Make(Object);
        statsPanel.Get<ICrewStatsPanel>()!.Show(this, CloseStatsPanel);
    }

    public void OpenCrewStatsProfileMenu()
    {
        if (MenuPanelController.CreateMenuPanel("CharacterInfoPopupPanel",
                GameController.CurrentSceneController?.GetMenuPanel()) is not { } panel)
            return;
        panel.Get<IDesignInfoPanel<QVCharacter>>()?.ShowDesign(Character);
        panel.Get<MenuPanel>()?.ShowMenu();
    }

    private IEnumerator<Wait> HoldTimer()
    {
        yield return Wait.Seconds(PanelDelay);
        if (showingStatsPanel) ShowStatsPanel();
    }
}
