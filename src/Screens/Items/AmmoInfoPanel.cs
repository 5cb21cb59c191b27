/*
 * Shows the details of one missile or craft, with its skins on a second page of the same panel.
 * Open stores the item in static state and opens the panel; ShowMenu then fills the texts,
 * pictures and stat list through UpdateAmmoInfo. Subclasses change the stat list by overriding
 * StatsOf. A chosen skin closes the panel with closeAction, and the comparison panel passes its
 * own closing back here the same way.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a missile or a craft can do.</summary>
public partial class AmmoInfoPanel : MenuPanel
{
    /// <summary>Pictures on their way. They are given up when the panel goes.</summary>
    private readonly List<CompletionHandler> downloadHandlers = [];

    public SceneObject mainPanel = null!, skinsButton = null!;
    public StatList statsContentList = null!;
    public AmmoInfoSkinPanel skinPanel = null!;
    public Image selectedAmmoIcon = null!, selectedAmmoCostIcon = null!;
    public Label selectedAmmoNameText = null!, selectedAmmoCategoryText = null!, selectedAmmoBuildTimeText = null!,
        selectedAmmoCostText = null!, selectedAmmoSpaceText = null!, selectedAmmoDescriptionText = null!;

    /// <summary>
    /// Set on creation and emptied on destruction, but only by the panel that is still registered.
    /// </summary>
    [PerSession] public static partial AmmoInfoPanel? currentInstance { get; set; }

    [PerSession] public static partial QVItem? selectedItem { get; set; }

    /// <summary>Runs after another skin was chosen.</summary>
    [NotCopied] public Action? closeAction { get; set; }

    /// <param name="skinChosen">Runs after another skin was chosen.</param>
    public static void Open(QVItem item, Action skinChosen)
    {
        // Has to be set before the panel opens, because UpdateAmmoInfo shows nothing without it.
        selectedItem = item;
        MenuPanelController.OpenMenuPanel(nameof(AmmoInfoPanel), GameController.CurrentSceneController?.GetMenuPanel())
            ?.Get<AmmoInfoPanel>()?.closeAction = skinChosen;
    }

    protected override void OnCreated()
    {
        currentInstance = this;
        base.OnCreated();
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateAmmoInfo();
    }

    public void UpdateAmmoInfo()
    {
        if (selectedItem is not { ItemDesign: { } design } item) return;
        selectedAmmoCategoryText.Text = design.ItemType switch
        {
            ItemType.Missile => "Missile".Translate(),
            ItemType.Craft => "Craft".Translate(),
            _ => "Item".Translate()
        };
        selectedAmmoNameText.Text = design.ItemDesignName;
        var (costIcon, cost) = AmmoCost.Of(design);
        Load(selectedAmmoIcon, item.DisplayedImageSprite);
        Load(selectedAmmoCostIcon, costIcon);
        selectedAmmoCostText.Text = cost.ToString(CultureInfo.InvariantCulture);
        selectedAmmoBuildTimeText.Text = SharedManager.ConvertTimeToString(design.BuildTime);
        selectedAmmoSpaceText.Text = "Space".Translate().WithValue(design.ItemSpace);
        selectedAmmoDescriptionText.Text = design.ItemDesignDescription;
        statsContentList.Show(StatsOf(design));
        // The skin panel takes its item from static state, so this comes before it is initialized.
        AmmoInfoSkinPanel.selectedItem = item;
        skinPanel.InitializeSkinsPanel(skinsButton);
    }

    /// <summary>Compares the ammunition with the best of its line.</summary>
    public void ShowComparison()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // When the comparison closes with its action, this panel closes too and hands on its own
        // closeAction.
        MenuPanelController.OpenMenuPanel(nameof(AmmoInfoPanelOld),
                GameController.CurrentSceneController?.GetMenuPanel())
            ?.Get<AmmoInfoPanelOld>()?.closeAction = () => CloseMenu(closeAction);
    }

    public void ShowSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenSkinsPanel();
    }

    public void OpenSkinsPanel()
    {
        AmmoInfoSkinPanel.selectedItem = selectedItem;
        // The lambda reads closeAction only when a skin is chosen, so it also works if Open
        // assigns that action later.
        AmmoInfoSkinPanel.selectAction = () => CloseMenu(closeAction);
        skinPanel.Object.Active = true;
        mainPanel.Active = false;
    }

    public void CloseSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        skinPanel.Object.Active = false;
        mainPanel.Active = true;
    }

    /// <summary>
    /// Anything that isn't a craft gets the missile help, including the case of no selected item.
    /// </summary>
    public void ShowHelpPanel() => HelpMenuPanel.Open(selectedItem?.ItemDesign?.ItemType == ItemType.Craft
        ? HelpMenuPanel.HelpMenuType.CraftInfo
        : HelpMenuPanel.HelpMenuType.MissileInfo);

    public void InvalidateDownloadHandlers()
    {
        // Invalidated before the list is emptied, so that a late picture isn't delivered to a
        // panel that is gone.
        downloadHandlers.ForEach(static handler => handler.Invalidate());
        downloadHandlers.Clear();
    }

    protected override void OnDestroyed()
    {
        InvalidateDownloadHandlers();
        // A newer panel may have registered itself already; its entry must stay.
        if (currentInstance == this) currentInstance = null;
        base.OnDestroyed();
    }

    private protected virtual List<Stat> StatsOf(ItemDesign design) => AmmoStats.Of(design);

    private void Load(Image image, SpriteDesign? sprite)
    {
        // No handler comes back when there is nothing to wait for, and then there is nothing to
        // give up later.
        if (image.LoadImageSprite(sprite) is { } handler) downloadHandlers.Add(handler);
    }
}
