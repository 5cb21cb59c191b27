/*
 * Keeps one cell for each crew member and redraws the shelf whenever the order or the selection
 * changes. Show must come first, since it sets the battle and makes the cells that SortCrewList
 * looks up. The ways to change the order all end in SortCrewList, which reads the battle's
 * selection to decide whether a cell is emptied or gets its figure back. The sort type is kept in
 * the preferences, while the direction lives as long as this component.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The crew that is staying behind so far, in the player's order. The chosen ones leave their places empty: if the
/// others moved up, a second quick tap would miss.
/// </summary>
public sealed class AdventureInventory : Component
{
    private const string SortKey = "LastGroundCrewSortType";
    private const double SlideSeconds = 0.5;
    private const float Rest = -4;

    private readonly Dictionary<CharacterAdventureEntity, AdventureCrewCell> cells = [];
    private AdventureBattle battle = null!;
    private SortType currentSort;
    private bool crewSortByDescending;

    public SceneObject inventoryCharacterList = null!;
    public Template cell = null!;
    public Button characterSortButton = null!;
    public Label characterSortTypeText = null!;
    public Label characterSortOrderText = null!;
    public InventoryFilterDropdownMenu inventoryFilterPanel = null!;

    /// <summary>An unknown order counts as the first.</summary>
    [NotCopied]
    public SortType CurrentSort
    {
        get => currentSort;
        // Stepping past the last defined type comes round to ORD here, and a stored number that no
        // longer matches a type does the same.
        set => currentSort = Enum.IsDefined(value) ? value : SortType.ORD;
    }

    public void Show(AdventureBattle shown)
    {
        battle = shown;
        foreach (var figure in battle.playerCharacterEntities)
            cells[figure] = cell.Make<AdventureCrewCell>(inventoryCharacterList);
        // Goes through the property, so that the stored number is checked before it is used for
        // sorting.
        CurrentSort = (SortType)Preferences.Current.GetInt(SortKey);
        inventoryFilterPanel.cellClickedDelegate = InventoryFilterButtonPressed;
        SortCrewList();
        Slide(-Object.Height, 0);
    }

    public void Hide() => Slide(0, -Object.Height).Then(() => Object.Active = false);

    public void SortCrewList()
    {
        characterSortTypeText.Text = CurrentSort.ToString().Translate();
        characterSortOrderText.Text = (crewSortByDescending ? "DSC" : "ASC").Translate();
        foreach (var figure in CrewOrder.Sort(battle.playerCharacterEntities, static figure => figure.Character,
            CurrentSort, crewSortByDescending))
        {
            // Show also moves the figure back into its cell, which is how a deselected one returns
            // to the shelf.
            if (battle.selectedCharacterEntities.Contains(figure)) cells[figure].Clear();
            else cells[figure].Show(figure, CurrentSort);
            // Sending the cells to the end one after another, in sorted order, leaves the whole
            // list in that order. Emptied cells take part, too, and so keep their places.
            cells[figure].Object.SetLast();
        }
    }

    private void ToggleCrewSortOrder()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        crewSortByDescending = !crewSortByDescending;
        SortCrewList();
    }

    public void NextSortCrew()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The new type is not stored; in this class only a choice in the filter panel writes
        // SortKey.
        CurrentSort++;
        SortCrewList();
    }

    private void ShowFilterPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        inventoryFilterPanel.OpenPanel(InventoryFilterType.Character, characterSortButton.Object.Position,
            characterSortButton.Object.Rect, (int)CurrentSort, verticalModifier: 5);
    }

    private void InventoryFilterButtonPressed(int index)
    {
        CurrentSort = (SortType)index;
        SortCrewList();
        Preferences.Current.SetInt(SortKey, index);
        Preferences.Current.Save();
        inventoryFilterPanel.HideControlPanel();
    }

    /// <summary>
    /// Rest is added to both ends: with a height of 100 the shelf would come up from -104 and stop
    /// at -4. X is left as it is.
    /// </summary>
    private Tween Slide(float from, float to) => Motion.Count(this, from, to, SlideSeconds,
        y => Object.AnchoredPosition = Object.AnchoredPosition with { Y = y + Rest });
}
