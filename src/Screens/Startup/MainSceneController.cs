/*
 * Fills the home scene from the managers' current data and connects its buttons, panels and Escape
 * key. OnStart shows the names, has the ship built with Furnish as the callback, picks the
 * background, and then starts the resource request, the heartbeat and the pusher.
 * UpdateAllResourcePanels reads its amounts anew from the managers at each call, so it can serve
 * both as the first display and as the callback of the request.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The home scene: the player's ship in space, what the player owns, and the way to every panel there is.</summary>
public sealed class MainSceneController : Component, SceneControllerInterface, UIManagerInterface
{
    public SpaceView space = null!;
    public SceneObject ship = null!;
    public Label playerName = null!;
    public Label shipName = null!;
    public Label vorazir = null!;
    public Label minerals = null!;
    public Label gas = null!;
    public Label supply = null!;
    public SceneObject panels = null!;

    public SceneObject? GetMenuPanel() => panels;
    public SceneObject? GetUICanvas() => Object;
    public void LoadNextScene(string scene, string message = "", Action? operation = null) => SharedManager.GoToSceneAsync(scene, message);

    public void HandleEscapeButtonPress()
    {
        // Escape leaves an open panel first; only with none open does it ask about quitting.
        if (MenuPanelController.IsMenuPanelOpen) MenuPanelController.GoBack();
        else AlertController.ShowQuitDialog();
    }

    public void OpenPanel(string name)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ((UIManagerInterface)this).OpenMenuPanel(name);
    }

    public void ChooseLanguage()
    {
        LanguagePanel.onLanguageSelected = static (name, _) =>
        {
            var key = LocalizationManager.ConvertLanguageStringToServerLanguageKey(name);
            // Choosing the language already in use ends here, which spares the deletion and the
            // reload.
            if (key == LocalizationManager.CurrentServerLanguage) return;
            UserManager.Instance.UpdateUserLanguageKey(key);
            LocalizationManager.Instance.ChangeLanguage(key);
            LocalizationManager.Instance.ClearTranslations();
            // Names in the tables and some pictures are of the old language.
            SharedManager.DeleteAssetFiles(deleteLanguageOnly: true);
            // Comes last, when the new key is set and the texts and files of the old language are
            // dropped, so the restart doesn't begin with them.
            GameController.ReloadGame(clearData: true);
        };
        OpenPanel("OptionsMenuLanguagePanel");
    }

    public void UpdateAllResourcePanels()
    {
        // The ship can be null here; minerals and gas then show 0, while credits and supplies
        // don't depend on it.
        var (user, own) = (UserManager.Instance.user, ShipManager.Instance.PlayerShip);
        vorazir.Text = Number(user.Credits);
        minerals.Text = Number(own?.TotalMinerals ?? 0);
        gas.Text = Number(own?.TotalGas ?? 0);
        supply.Text = Number(UserManager.Supplies);
    }

    protected override void OnStart()
    {
        var user = UserManager.Instance.user;
        SoundManager.Instance.PlayMusic(Clock.Current.DeviceUtc.Month == 12 ? "MainSceneChristmas" : "MainScene");
        playerName.Text = user.Name.Length > 0 ? user.Name : "Captain".Translate();
        // Without a ship or its design the name label keeps its text and no ship is built.
        if (ShipManager.Instance.PlayerShip is { ShipDesign: { } design })
        {
            shipName.Text = string.Format(CultureInfo.InvariantCulture, "Lv. {0} {1}".Translate(), design.ShipLevel, design.ShipDesignName);
            ShipManager.Instance.CreateMainShip(ShipManager.Instance.PlayerShip, ship, null, Furnish);
        }
        space.Show(SceneViewManager.Instance.Choose(BackgroundType.Main, Clock.Current.DeviceUtc));
        // Shows the amounts known now, so the labels aren't left waiting for the request below.
        UpdateAllResourcePanels();
        ShipManager.Instance.GetCurrentResources(UpdateAllResourcePanels);
        UserManager.Instance.InitializeHeartbeat(delay: true);
        PusherManager.Instance.SetupPusher();
        SettingsManager.ShowPendingServerMessage();
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.Escape && AlertController.IsInputAvailable) HandleEscapeButtonPress();
    }

    private static void Furnish(ShipEntity view)
    {
        view.CreateGridsNew(null, flip: false, createGridObjects: true);
        view.Object.LocalPosition = default;
        // Crew and thrusters are set up in the callback, once the rooms are built, and the ship is
        // shown after them.
        RoomManager.Instance.CreateRendererRooms(false, view, built =>
        {
            built.InitializeShip();
            built.InitializeCrew(null, null, null);
            built.CreateOrRefreshThrusters();
            built.ShowShip(showExterior: false, animateScale: false, 0);
        }, null, null, false, true);
    }

    /// <summary>
    /// Whole numbers with group separators: 1234567 becomes 1,234,567 in a culture that groups by
    /// commas.
    /// </summary>
    private static string Number(int amount) => amount.ToString("N0", LocalizationStringExtension.NumberCulture);
}
