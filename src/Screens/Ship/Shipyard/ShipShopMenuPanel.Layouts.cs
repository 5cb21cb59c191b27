/*
 * Saves the present ship's layout into a slot and loads one back, each through a chain of
 * questions. Saving goes from the choice of a slot to a name, then to a warning if the slot is in
 * use, and ends in LayoutSaved. Loading first checks that the ship allows it, then asks for the
 * layout and for consent to the loss, and ends in LayoutLoaded with a reload of the game. Both
 * show the wait panel before the request and hide it first thing in the answer.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The current ship's rooms and rules, saved on the server and put back.</summary>
public sealed partial class ShipShopMenuPanel
{
    /// <summary>
    /// Sent in place of a layout id when the chosen slot is still unused.
    /// </summary>
    private const int NewLayout = 0;

    private static QVResearch? LayoutResearch =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.ShipLayoutCapacity);
    private static List<ShipLayout> Layouts => ShipManager.Instance.GetShipLayoutsForShipDesignId(Present.ShipDesignId);

    public void SaveLayoutClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!UserManager.RequirePermission(static may => may.canMoveRoom)) return;
        var layouts = Layouts;
        // The highest slot count that any layout research grants, completed or not. DefaultIfEmpty
        // makes it 0 if there is no such research, where Max alone would throw.
        var max = ResearchManager.GetResearchDesigns()
            .Where(static design => design.ResearchDesignType == ResearchDesignType.ShipLayoutCapacity)
            .Select(static design => design.Argument).DefaultIfEmpty(0).Max();
        // Slots with an index below this can be used. With a research worth 2 and a maximum of 5,
        // six slots are listed: a member has 3 open, others have 2.
        var open = (LayoutResearch?.ResearchDesign?.Argument ?? 0) + (Player.IsVIP ? 1 : 0);
        // Members have one slot more than any research opens.
        var slots = Enumerable.Range(0, max + 1).Select(Slot).ToArray();
        AlertController.ShowOptionPanel("Save Layout".Translate(),
            "Choose a layout to save your current ship and AI configurations on:".Translate(), slots);

        AlertOptionButton Slot(int index)
        {
            // For a player without membership the last slot, at index max, asks for the
            // subscription; the closed ones before it ask for research. A member is always pointed
            // to research.
            if (index >= open)
                return new(
                    (Player.IsVIP || index < max ? "Research Required" : "VIP Subscription Required").Translate(),
                    interactable: false);
            // Saved layouts fill the slots from the first one on; an open slot past their end
            // yields null and is offered as unused.
            var layout = layouts.ElementAtOrDefault(index);
            return new(layout == null ? "Unused Layout Slot".Translate() : Markup.Plain(layout.ShipLayoutName),
                () => SaveLayout(layout, index + 1));
        }
    }

    public void LoadLayoutClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // CanLoadLayout is asked last, as it shows an alert of its own when it refuses.
        if (!UserManager.RequirePermission(static may => may.canMoveRoom) || !CanLoadLayout()) return;
        AlertOptionButton[] choices = [.. Layouts.Select(layout =>
            new AlertOptionButton(Markup.Plain(layout.ShipLayoutName), () => LoadLayout(layout)))];
        AlertController.ShowOptionPanel("Load Layout".Translate(),
            "Choose a layout to replace your current ship and AI configurations from:".Translate(), choices);
    }

    /// <summary>Whether a layout can be loaded now. If not, the player is told why.</summary>
    public static bool CanLoadLayout()
    {
        var reason = Ship.LayoutObstacle(SharedManager.CurrentTime());
        if (reason != null) AlertController.ShowAlert("Error".Translate(), reason.Translate(), isError: true);
        return reason == null;
    }

    private void SaveLayout(ShipLayout? layout, int number)
    {
        // Suggests the old name when overwriting. An unused slot gets its number counted from 1,
        // so index 2 becomes "Ship Layout 3".
        var name = string.IsNullOrWhiteSpace(layout?.ShipLayoutName)
            ? "Ship Layout {0}".Filled(number)
            : layout.ShipLayoutName;
        AlertController.ShowOptionPanel("Save Layout".Translate(), "Please set a name for this layout:".Translate(),
            (string typed) => SaveLayoutConfirmed(layout, typed),
            "Confirm".Translate(), "Cancel".Translate(), inputFieldText: name);
    }

    private void SaveLayoutConfirmed(ShipLayout? layout, string name)
    {
        // The name is checked before anything is sent. A new layout then goes out at once, while
        // an existing one needs a second yes because its content is replaced.
        if (string.IsNullOrWhiteSpace(name))
            AlertController.ShowAlert("Error".Translate(), "Ship Layout name cannot be blank!".Translate(),
                isError: true);
        else if (layout == null) Send(NewLayout);
        else
        {
            AlertController.ShowOptionPanel("Save Layout".Translate(),
                "Are you sure you want overwrite the selected layout with your current ship layout?".Translate(),
                () => Send(layout.ShipLayoutId));
        }

        void Send(int id)
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            ShipManager.Instance.SaveShipLayout(id, name, LayoutSaved);
        }
    }

    private void LayoutSaved(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // The answer may arrive after the yard was closed, so the button is touched just while the
        // panel lives. It is enabled here because this may have been the first layout.
        if (Object.IsAlive()) loadLayoutButton.Interactable = Layouts.Count > 0;
        AlertController.ShowAlert("Save Layout".Translate(), "Your layout has been saved successfully!".Translate());
    }

    /// <summary>
    /// Asks twice before the request: about overwriting, then, through AskBeforeLoss, about the
    /// rooms that the layout lacks. Stowed finds those by searching the saved XML for the id with
    /// its quotes, so that room 12 isn't taken for room 123. Without a home scene it names no
    /// rooms.
    /// </summary>
    private static void LoadLayout(ShipLayout layout) => AlertController.ShowOptionPanel("Load Layout".Translate(),
        "Are you sure you want to overwrite your current ship layout with the selected layout?".Translate(),
        () => RoomPlacement.AskBeforeLoss(Stowed(layout), () =>
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            ShipManager.Instance.GetShipLayout(layout.ShipLayoutId, LayoutLoaded);
        }));

    /// <summary>Rooms that came after the layout was saved have no place in it.</summary>
    private static IEnumerable<RoomEntity> Stowed(ShipLayout layout) =>
        MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull()?.roomEntities
            .Where(room => !layout.Xml.Contains($"RoomId=\"{room.Room?.RoomId}\"", StringComparison.Ordinal)) ?? [];

    /// <summary>
    /// Success reloads the whole game with the same kind of login, so the new arrangement isn't
    /// patched into the running scene. Being static, it doesn't depend on the yard still being
    /// open.
    /// </summary>
    private static void LayoutLoaded(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowRefusal(error);
        else GameController.ReloadGame(stationLogin: UserManager.stationLogin);
    }
}
