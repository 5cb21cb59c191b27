/*
 * Runs the page of one crew member with its tabs for profile, equipment and merging. Begin sets
 * everything up for the selected figure, both when the menu opens and when the player steps to a
 * neighbour. The gear and merge pages get Refresh as their callback, so a change there updates the
 * head, the sheet, the buttons and the worn pieces. Entity is looked up anew on each use and may
 * be null, so handlers check it first.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One crew member: what it can do, what it wears, and how two copies become a better one.</summary>
public sealed partial class CharacterMenuPanel : TabbedMenuPanel, ISelectionPanel
{
    /// <summary>The tabs.</summary>
    internal const int Profile = 0, Equipment = 1, Merge = 2;

    public CrewStage stage = null!;
    public CrewHead head = null!;
    public CrewSheet sheet = null!;
    public CrewGearPage gear = null!;
    public CrewMergePage merge = null!;

    /// <summary>The crew member's figure on the ship, or its card. The panel's opener sets it.</summary>
    [NotCopied] public SceneObject? selectedCrew { get; set; }

    [LivesWithOwner]
    private CharacterEntity? Entity => selectedCrew.OrNull()?.Get<CharacterEntity>();

    /// <summary>
    /// The crew member is set in the callback, since Begin does nothing without one.
    /// </summary>
    public static void Open(SceneObject crew) =>
        MenuPanelController.Open<CharacterMenuPanel>(menu => menu.selectedCrew = crew);

    public void Show(SceneObject selected) => selectedCrew = selected;

    public override void ShowMenu()
    {
        Begin();
        base.ShowMenu();
    }

    private void Begin()
    {
        if (Entity is not { Character: var crew } entity) return;
        crew.IsNewThisSession = false;
        if (entity is CharacterUIEntity { newMarker: { } marker } && marker.IsAlive()) marker.Active = false;
        stage.Show(crew);
        stage.Chosen = CrewSlotSelected;
        merge.Begin(entity, Refresh);
        gear.InitializeInventoryPanel(entity, stage, Refresh);
        // This is set before any tab is shown. ShowNext also reads it, to stay on the profile if
        // the next crew member has no merge tab.
        tabButtons[Merge].Active = crew.CanBeEnhanced && QVResearch.IsCompleted(CharacterManager.MergeResearch);
        ShowTab(Profile, playSound: false);
        UpdateProfile();
    }

    /// <summary>The panel above may have changed what is worn.</summary>
    public override void MenuReturnedCallback()
    {
        if (Entity == null) return;
        Refresh();
        gear.UpdateItemList();
    }

    public override void CloseMenu()
    {
        base.CloseMenu();
        GuideController.Instance.EndGuide();
    }

    /// <summary>
    /// The buttons below belong to one tab each, so they change with it. The upgrade button also
    /// stays hidden for borrowed crew and during a station login.
    /// </summary>
    public override void ShowTab(int tabIndex, bool playSound)
    {
        base.ShowTab(tabIndex, playSound);
        upgradeButton.Object.Active = tabIndex == Profile && CanBeUpgradedHere;
        gearButtons.Active = tabIndex == Equipment;
        consumeButton.Object.Active = tabIndex == Merge;
    }

    /// <summary>Shows what has changed in the record.</summary>
    public void UpdateProfile()
    {
        if (Entity is not { Character: var crew }) return;
        head.Show(crew);
        ShowUpgradeButton(crew);
        sheet.Show(crew, canLevelUp: IsReady(crew));
        removeAllButton.Interactable = gear.CanRemoveAll;
        consumeButton.Interactable = merge.CanMerge;
        ShowPlace();
    }

    /// <summary>
    /// Beyond UpdateProfile this redraws the equipment slots on the stage, which is needed whenever
    /// worn gear may have changed.
    /// </summary>
    private void Refresh()
    {
        if (Entity is not { Character: var crew }) return;
        UpdateProfile();
        stage.UpdateCrewEquipSlots(crew);
    }

    private void CrewSlotSelected(int index)
    {
        // The tab is opened first, so that the chosen kind of gear is selected on a page already
        // in view.
        ShowTab(Equipment, playSound: true);
        gear.SelectEquipmentItemBySubType(index);
    }

    /// <summary>A favourite can't be sent away by accident.</summary>
    private void ToggleCharacterLock()
    {
        if (Entity is not { } entity) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        CharacterManager.Instance.SetCharacterFlags(entity.Character, (error, changed) =>
        {
            AlertController.HideWaitPanel();
            // The answer belongs to the captured figure, even if the player has stepped on to
            // another meanwhile. The head below is therefore drawn for whoever is selected now.
            if (changed != null && entity.IsAlive()) CharacterManager.Instance.UpdateCharacter(entity, changed);
            if (error != null) AlertController.ShowRefusal(error);
            if (!IsDestroyed && Entity is { Character: var crew }) head.Show(crew);
        });
    }

    /// <summary>Opens a panel with the same gear and more room for it.</summary>
    private void ShowEquipMenu() => CharacterInventoryMenuPanel.Open(selectedCrew);

    private void ShowHelpPanel() => HelpMenuPanel.Open(HelpMenuPanel.HelpMenuType.CharacterMenu);

    private void RemoveAll() => gear.UnequipAllItems();
    private void Consume() => merge.OpenMergeCrewSelection();
}
