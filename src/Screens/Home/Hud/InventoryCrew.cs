/*
 * Keeps the cards of the crew tab in one of two ways, chosen by UserManager.stationLogin. On the
 * player's own ship, Refresh matches a dictionary of cards to the crew whose RoomId is 0. Aboard
 * the starbase, ShowDonatedCrew asks the server, and its callback rebuilds a separate list and
 * opens the page. Both ways end in SortCrewList, which puts the cards in order and redraws them.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Crew without a room, as a tab of the inventory bar. Aboard the fleet's starbase
/// it lists crew that members have lent, and guests that have no room yet.
/// </summary>
public sealed class InventoryCrew() : InventoryPage(typeof(SortType), "LastCrewSortType", "LastCrewSortOrder")
{
    /// <summary>Its children are the cards, in the order in which they are shown.</summary>
    public SceneObject inventoryCharacterList = null!;
    public Button characterSortButton = null!;
    public Label characterSortTypeText = null!, characterSortOrderText = null!;
    public Label characterInventoryCrewLimitText = null!;
    public Template crewCard = null!;

    /// <summary>By crew id.</summary>
    public Dictionary<int, CharacterEntity> dictCharacterInventory { get; } = [];

    /// <summary>Aboard the starbase: cards of lent crew, and of borrowed guests that have no room yet.</summary>
    public List<CharacterEntity> unborrowedCharacters { get; } = [];

    public SortType CrewSort => (SortType)Choice;
    public bool crewSortByDescending => IsDescending;
    public override Button FilterButton => characterSortButton;
    /// <summary>
    /// Null makes InventoryBar.RefreshNotice switch the label off. On the own ship there is no
    /// notice, since HasContent already reports a page without cards as empty.
    /// </summary>
    public override string? Notice => UserManager.stationLogin && unborrowedCharacters.Count == 0
        ? "There are no donated crews currently available in this Fleet."
        : null;
    protected override (Label, Label) Labels => (characterSortTypeText, characterSortOrderText);

    /// <summary>
    /// Lent crew is fetched only when the tab is opened, so aboard the starbase the page counts as
    /// filled beforehand. Otherwise its button would be hidden and nobody could start the request.
    /// </summary>
    public override bool HasContent(QVMainShip ship) =>
        UserManager.stationLogin || inventoryCharacterList.Children.Count > 0;

    public void Refresh(QVMainShip ship)
    {
        // Starbase cards come from the download and not from the ship's crew list, so here they
        // are only sorted again.
        if (!UserManager.stationLogin) RefreshCards(ship);
        SortCrewList();
    }

    /// <summary>
    /// Counts crew in rooms, too: 12 aboard with a limit of 40 reads 12/40, even if only 3 have
    /// cards here.
    /// </summary>
    public void ShowLimit(QVMainShip ship) => characterInventoryCrewLimitText.Text = string.Create(
        CultureInfo.InvariantCulture, $"{ship.Characters.Length}/{SettingsManager.Instance.settings.MaxCrews}");

    /// <summary>Crew that the player has seen isn't new any more.</summary>
    public void CheckInventoryCrewsNewStatus()
    {
        // ToList fixes the selection before the flags are cleared. A lazy query would be empty
        // when counted afterwards, and MarkCharactersNotNew wouldn't be called. Without a ship the
        // list is empty.
        var fresh = Ship?.Characters.Where(static crew => crew.IsNew).ToList() ?? [];
        foreach (var crew in fresh) crew.IsNew = false;
        if (fresh.Count > 0) CharacterManager.Instance.MarkCharactersNotNew();
    }

    public void CloseCrewUiPanels()
    {
        foreach (var crew in inventoryCharacterList.GetAll<CharacterUIEntity>()) crew.CloseStatsPanel();
    }

    public void NextSortCrew() => Choose(Choice + 1, keep: false);
    public void ToggleCrewSortOrder() => ReverseOrder();

    public void SortCrewList()
    {
        var cells = UserManager.stationLogin
            ? unborrowedCharacters.Where(static cell => cell.IsAlive()).ToList()
            : dictCharacterInventory.Values.Where(static cell => cell.IsAlive()).ToList();
        var order =
            CrewOrder.Sort(cells, static cell => cell.Character, CrewSort, crewSortByDescending, newFirst: true);
        foreach (var cell in order)
        {
            // Each card goes to the end in turn, so the children finish in sorted order.
            cell.Object.SetLast();
            cell.sortType = CrewSort;
            cell.SwitchFacing(facingLeft: false);
            cell.UpdateUI();
        }
    }

    /// <summary>Requested again each time the tab opens, since other members borrow, too.</summary>
    public void ShowDonatedCrew()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // The server lists all of them, whatever range is asked for.
        AllianceManager.Instance.DownloadAllianceDonatedCharacters(AllianceCharactersDownloaded,
            UserManager.Instance.user.AllianceId, skip: 0, take: 0);
    }

    protected override void OnCreated() => inventoryCharacterList.GetOrAdd<CrewHolder>().figure = crewCard;
    protected override void Arrange() => SortCrewList();

    private void AllianceCharactersDownloaded(QVServerMessage? failure, List<QVMainCharacter> donated)
    {
        // Comes before the failure check, so the wait panel goes after a refusal, too. The earlier
        // cards and the open tab then stay as they are.
        AlertController.HideWaitPanel();
        if (failure != null)
        {
            AlertController.ShowRefusal(failure);
            return;
        }
        // Cleared before the ship check, so no destroyed cards stay listed if the ship is gone.
        foreach (var cell in unborrowedCharacters) cell.OrNull()?.Object.Destroy();
        unborrowedCharacters.Clear();
        if (Home.playerShipEntity.OrNull() is not { } ship) return;
        foreach (var member in donated) member.EquippedItems = [.. member.QVMainItems];
        List<QVCharacter> all = [.. ship.QVShip.CharactersInInventory.Where(static guest =>
            guest is { IsBorrowedCrew: true, DeploymentExpired: false }), .. donated];
        foreach (var member in all)
        {
            var cell = CharacterManager.Instance.CreateNonStandardCrew(ship, inventoryCharacterList, member,
                Home.CrewInputEvent, showsStats: false).Get<CharacterEntity>()!;
            cell.StartDonationTimer();
            unborrowedCharacters.Add(cell);
        }
        SortCrewList();
        // Open reads Notice, which counts unborrowedCharacters, so the cards must be listed by
        // now. It also switches this page on, so the page can only be switched off for an empty
        // list afterwards.
        Hud.inventory.Open(this);
        // If there is nobody, only the notice is visible.
        Object.Active = all.Count > 0;
    }

    private void RefreshCards(QVMainShip ship)
    {
        // Walks over a copy, because the loop removes entries.
        foreach (var (id, cell) in dictCharacterInventory.ToList())
        {
            // A card stays only while it is alive and its crew has no room. If crew 7 moves to
            // room 3, its card is destroyed and entry 7 removed.
            if (cell.IsAlive() && ship.Characters.Any(crew => crew.CharacterId == id && crew.RoomId == 0)) continue;
            if (cell.IsAlive()) Remove(cell);
            dictCharacterInventory.Remove(id);
        }
        // Runs after the removals: an id still in the dictionary gets no new card, so a destroyed
        // card's entry must be gone first.
        foreach (var crew in ship.Characters.Where(crew => crew.RoomId == 0
                && !dictCharacterInventory.ContainsKey(crew.CharacterId)).ToList())
            AddCrewCard(crew);
    }

    private void AddCrewCard(QVCharacter crew) => dictCharacterInventory[crew.CharacterId] =
        CharacterManager.Instance.CreateNonStandardCrew(Home.playerShipEntity, inventoryCharacterList, crew,
            Home.CrewInputEvent, showsStats: true).Get<CharacterUIEntity>()!;

    /// <summary>
    /// Takes the card off the ship's list before destroying it, so the ship keeps no reference to a
    /// dead card.
    /// </summary>
    private static void Remove(CharacterEntity cell)
    {
        Home.playerShipEntity.OrNull()?.characterEntities.Remove(cell);
        cell.Object.Destroy();
    }
}
