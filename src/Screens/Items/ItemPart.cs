using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A part of an item's panel with a job of its own.</summary>
public abstract class ItemPart : Component
{
    /// <summary>Null from the moment the panel closes, which stops a second tap: don't keep it.</summary>
    protected static QVMainItem? selectedItem => ItemInfoMenuPanel.selectedItem;

    internal static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>Null outside the home scene.</summary>
    internal static MainSceneUIManager? Hud() => MainSceneUIManager.Instance.OrNull();

    /// <summary>May be gone when a late answer arrives: check <c>this.IsAlive()</c> first.</summary>
    internal ItemOptionsMenuPanel Panel => Object.GetAbove<ItemOptionsMenuPanel>()!;

    /// <summary>
    /// Asks the server and hands the answer on with the item that was used, whatever is open by then.
    /// </summary>
    internal void Use(Action<List<QVResourceGroup>?, QVServerMessage?, QVMainItem> done, int quantity = 1,
        int targetId = 0)
    {
        if (selectedItem is not { } item) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.UseItem(item.ItemId, quantity, targetId, (rewards, error) => done(rewards, error, item));
    }

    /// <summary>
    /// Ends the wait and reports a refusal, after which the game may have to restart. False when there was none.
    /// </summary>
    internal static bool ReportFailure(QVServerMessage? error, bool reloads = false)
    {
        AlertController.HideWaitPanel();
        if (error != null && reloads) AlertController.ShowReloadAlert(error.Message);
        else if (error != null) AlertController.ShowRefusal(error);
        return error != null;
    }

    internal static void Refresh(QVMainItem usedItem)
    {
        Hud()?.RefreshEquipmentInInventory(usedItem);
        Hud()?.UpdateResourcePanel();
    }

    internal static string TimeText(double seconds) =>
        SharedManager.ConvertTimeToString((int)seconds, TimeFormat.Suffix, showSeconds: true);

    /// <summary>Tells the player that the item's design isn't known. False when it is.</summary>
    protected static bool ReportMissing(QVMainItem? usedItem)
    {
        if (usedItem?.ItemDesign != null) return false;
        ShowMissing();
        return true;
    }

    protected static void ShowMissing() =>
        AlertController.ShowReloadAlert("An error has occurred.".Translate(), "Error");

    protected void CloseIfOpen()
    {
        if (this.IsAlive()) Panel.HandleClose();
    }

    /// <summary>The arrows beside a choice are hidden while there is only one thing to choose.</summary>
    protected static void ShowArrows(int count, params ReadOnlySpan<Button> arrows)
    {
        foreach (var arrow in arrows)
        {
            arrow.Object.GetOrAdd<OpacityGroup>().Alpha = count > 1 ? 1 : 0;
            arrow.Interactable = count > 1;
        }
    }

    /// <summary>One step beyond an end leads to the other.</summary>
    /// <param name="otherwise">The result if there is nothing to choose.</param>
    protected static int Around(int index, int count, int otherwise)
    {
        if (count == 0) return otherwise;
        if (index < 0) return index + count;
        return index >= count ? index - count : index;
    }

    /// <summary>All crew, captain first, then by name: the order of every list of crew in this panel.</summary>
    protected static IEnumerable<QVCharacter> AllCrew() =>
        CharacterManager.Instance.GetAllCharacters().OrderByDescending(static member => member.IsCaptain)
            .ThenBy(static member => member.BareName, StringComparer.CurrentCulture)
            .ThenBy(static member => member.CharacterId);

    /// <summary>A crew member that stands still and shows its stats when tapped.</summary>
    protected static CharacterUIEntity Portrait(QVCharacter member, SceneObject container)
    {
        var figure = CharacterManager.Instance.CreateFigure(container, member, showsStats: true);
        figure.Status = CharacterStatus.Stand;
        figure.barContainer.OrNull()?.Active = false;
        figure.showStatsViaProfile = true;
        return figure;
    }

    protected static string NameAndLevel(QVCharacter member) => $"{member.ShownName} {"Lv.".Translate()}{member.Level}";
}
