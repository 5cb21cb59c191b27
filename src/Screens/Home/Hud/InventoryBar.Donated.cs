/*
 * Fills the crew tab with lent crew. ShowDonatedCrew sends a request behind a wait panel, or just
 * closes the tab if it is open. The callback then destroys the old cards, builds new ones, sorts
 * them and opens the tab last.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Aboard the fleet's starbase the crew tab lists crew that members have lent, and guests that have no room yet.
/// </summary>
public sealed partial class InventoryBar
{
    private const string NoCrew = "There are no donated crews currently available in this Fleet.";

    public List<CharacterEntity> unborrowedCharacters { get; } = [];

    /// <summary>Asked for anew each time it opens: others borrow, too.</summary>
    private void ShowDonatedCrew()
    {
        if (inventoryCharacterOpened)
        {
            HideInventory();
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        AllianceManager.Instance.DownloadAllianceDonatedCharacters(AllianceCharactersDownloaded,
            UserManager.Instance.user.AllianceId, 0, 0);
    }

    private void AllianceCharactersDownloaded(QVServerMessage? failure, List<QVMainCharacter> donated)
    {
        AlertController.HideWaitPanel();
        if (failure != null)
        {
            AlertController.ShowRefusal(failure);
            return;
        }
        // A card may be gone already, so OrNone stands before Destroy. The list is emptied ahead
        // of the ship check, so it keeps no destroyed cards even if there is no ship to build new
        // ones for.
        foreach (var cell in unborrowedCharacters) cell.OrNone()?.Object.Destroy();
        unborrowedCharacters.Clear();
        if (Home.playerShipEntity.OrNone() is not { } ship) return;
        foreach (var member in donated) member.EquippedItems = [.. member.QVMainItems];
        List<QVCharacter> all = [.. ship.QVShip.CharactersInInventory.Where(static guest =>
            guest is { IsBorrowedCrew: true, DeploymentExpired: false }), .. donated];
        foreach (var member in all)
        {
            var cell = CharacterManager.Instance.CreateNonStandardCrew(ship, inventoryCharacterList, member,
                Home.CrewInputEvent, false).Get<CharacterEntity>()!;
            cell.StartDonationTimer();
            unborrowedCharacters.Add(cell);
        }
        SortCrewList();
        Open(crew: true, empty: all.Count == 0 ? NoCrew : null);
        // With nobody to show, Open has put up the NoCrew notice, and the crew buttons and the
        // scroller are switched off around it.
        if (all.Count > 0) return;
        characterInventoryButtonsPanel.Active = false;
        inventoryCharacterScroller.Active = false;
    }
}
