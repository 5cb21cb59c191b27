/*
 * Opens the pages about one kind of ammunition: details, skins and removal. In an android room the
 * details are a page of this panel, from which the skins page opens and to which it returns; other
 * rooms use AmmoInfoPanel. That panel and the ejection menu are given a callback that refreshes
 * the lists here.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a kind of ammunition can do, its skins, and getting rid of it.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    public AndroidInfoPanel ammoCraftingMenuAndroidInfoPanel = null!;
    public AmmoInfoSkinPanel skinPanel = null!;

    public void ShowAmmoCraftingSelectionInfoPanel(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (validItems?.ElementAtOrDefault(index) is not { ItemDesign: { } design } item) return;
        AmmoInfoSkinPanel.selectedItem = item;
        // In an android room, an item without a character design opens no page.
        if (Room?.RoomType != RoomType.Android) ShowAmmoInfoPanel(item);
        else if (design.CharacterDesign is { } android)
        {
            ammoCraftingMenuAndroidInfoPanel.Show(design, android);
            ShowPage(ammoCraftingMenuAndroidInfoPanel.Object);
            skinPanel.InitializeSkinsPanel(ammoCraftingMenuAndroidInfoPanel.skinButton);
        }
    }

    public void ShowAmmoInfoPanel(QVItem item) => AmmoInfoPanel.Open(item, UpdateAmmoCraftingMenu);

    public void DeleteItem(int index)
    {
        // Needs a living room entity and an item of the ship's own type; otherwise nothing opens.
        if (Entity.OrNull() is { } room && validItems?.ElementAtOrDefault(index) is QVMainItem item)
            OpenEjectionMenu(room, item);
    }

    /// <summary>
    /// Static, so it works without a panel at hand. The callback looks for the open panel only when
    /// it runs, and does nothing if there is none.
    /// </summary>
    public static void OpenEjectionMenu(RoomMainEntity roomEntity, QVMainItem item) =>
        AmmoEjectionMenuPanel.Open(roomEntity, item,
            static () => singletonObject.OrNull()?.Get<AmmoCraftingMenuPanel>()?.UpdateAmmoCraftingMenu());

    public void ShowSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenSkinsPanel();
    }

    public void OpenSkinsPanel()
    {
        AmmoInfoSkinPanel.selectAction = CloseMenu;
        ShowPage(skinPanel.Object);
    }

    public void CloseSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowPage(ammoCraftingMenuAndroidInfoPanel.Object);
    }
}
