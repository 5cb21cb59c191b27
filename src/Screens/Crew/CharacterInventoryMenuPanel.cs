/*
 * Lets the player dress one crew member, with the stage, the numbers and the gear list side by
 * side. Open leaves the figure in a static property, and ShowMenu reads it to fill all the parts.
 * From then on the gear page reports changes through UpdateCrewPanel, while taps on the stage's
 * slots go the other way, to the gear page.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Only the gear of one crew member, with what it changes beside it.</summary>
public sealed partial class CharacterInventoryMenuPanel : MenuPanel
{
    private QVCharacter? qvCharacter;

    public CrewStage stage = null!;
    public Label crewNameText = null!;
    public RarityStars crewRarityContainer = null!;
    public Label crewLevelText = null!;
    public CharacterMenuStatsPanel characterMenuStatsPanel = null!;
    public CrewGearPage gear = null!;
    public Button removeAllButton = null!;

    [PerSession] public static partial SceneObject? selectedCrew { get; set; }

    public static void Open(SceneObject? crew)
    {
        // A crew member borrowed from the fleet may have gone home since.
        if (!crew.IsAlive()) return;
        // This has to come before the panel is opened, because ShowMenu takes the crew member from
        // here.
        selectedCrew = crew;
        MenuPanelController.OpenMenuPanel(nameof(CharacterInventoryMenuPanel),
            GameController.CurrentSceneController?.GetMenuPanel());
    }

    public override void ShowMenu()
    {
        // If the figure is gone by now, nothing is filled in; on a fresh panel qvCharacter then
        // stays null, which MenuReturnedCallback checks.
        if (selectedCrew.OrNull()?.Get<CharacterEntity>() is { Character: var crew } entity)
        {
            qvCharacter = crew;
            stage.Show(crew);
            stage.Chosen = CrewSlotSelected;
            crewNameText.Text = crew.ShownName;
            crewRarityContainer.Show(crew.CharacterDesign?.Rarity ?? Rarity.Common);
            crewLevelText.Text = "Level".Translate().WithValue(
                string.Create(CultureInfo.InvariantCulture, $"{crew.Level}/{CharacterManager.MAX_CHARACTER_LEVEL}"));
            characterMenuStatsPanel.AssignCharacter(crew);
            gear.InitializeInventoryPanel(entity, stage, UpdateCrewPanel);
            // This comes last because it asks the gear page whether anything can be removed, and
            // refreshes the lines that AssignCharacter has made.
            UpdateCrewPanel();
        }
        base.ShowMenu();
    }

    /// <summary>The panel above may have changed what is worn, or the piece itself.</summary>
    public override void MenuReturnedCallback()
    {
        if (qvCharacter == null) return;
        UpdateCrewPanel();
        gear.UpdateItemList();
    }

    private void UpdateCrewPanel()
    {
        stage.UpdateCrewEquipSlots(qvCharacter!);
        characterMenuStatsPanel.UpdateStats();
        removeAllButton.Interactable = gear.CanRemoveAll;
    }

    private void CrewSlotSelected(int index) => gear.SelectEquipmentItemBySubType(index);
    private void RemoveAll() => gear.UnequipAllItems();
}
