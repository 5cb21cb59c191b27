using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the display's templates fill in.</summary>
public sealed partial class MainSceneUIManager
{
    /// <summary>Everything but menus, and the layer above it.</summary>
    public SceneObject uiLayer = null!;
    public SceneObject foreLayer = null!;

    /// <summary>What only belongs to the ship. The map of the stars hides it, and <see cref="timeChips"/>.</summary>
    public List<SceneObject> shipParts = [];

    /// <summary>Menu panels open below it.</summary>
    public SceneObject menuRoot = null!;

    /// <summary>Dims and blocks what is behind a menu panel.</summary>
    public MenuBlocker greyScreen = null!;

    /// <summary>Would keep the pointer from everything behind it, but nothing switches it on.</summary>
    public SceneObject selectionBlocker = null!;

    public ServerLoadIcon serverLoadIcon = null!;

    /// <summary>Shown while the dropship is out of sight.</summary>
    public EdgeMarker dropShipMarker = null!;

    public SceneObject statsPanel = null!;
    public StatusBarPanel energyPanel = null!;
    public StatusBarPanel hpPanel = null!;
    public StatusBarPanel shieldPanel = null!;

    /// <summary>Shown until the hull is repaired.</summary>
    public Button hpRepairIcon = null!;
    public Image wrench = null!;
    public Label shipRepairTimerText = null!;

    /// <summary>Shown until the next ship is there, while its bar below the hull is out of sight.</summary>
    public SceneObject shipUpgradePanel = null!;
    public Label shipUpgradeText = null!;

    /// <summary>How long the player can't be attacked.</summary>
    public SceneObject immunityPanel = null!;
    public Label immunityText = null!;

    /// <summary>Shown to the staff only.</summary>
    public SceneObject adminPanel = null!;

    /// <summary>Covers everything.</summary>
    public Image fadePanel = null!;

    public SceneObject topRightUIFrame = null!;

    /// <summary>Countdowns below the status bars.</summary>
    public SceneObject timeChips = null!;

    /// <summary>Adverts, floating gifts and the stored boost.</summary>
    public List<SceneObject> offers = [];
    public Image leagueIcon = null!;
    public Label leagueText = null!;
    public LeaguePlayerInfo leaguePlayerInfo = null!;
    public Label trophyText = null!;
    public SceneObject trophyButton = null!;
    public Image trophyIcon = null!;
    public CountBadge availableAchievementsIcon = null!;
    public SceneObject allianceButton = null!;
    public Image allianceIcon = null!;
    public SceneObject messageButton = null!;
    public Image messageIcon = null!;
    public SceneObject fleetGiftEffect = null!;
    public CountBadge newMessagesIcon = null!;
    public MessageReceivedHelper messageLine = null!;
    public SceneObject wikiButton = null!;
    public SceneObject optionsButton = null!;
    public SceneObject newTasksPanel = null!;
    public Label newTasksAmountText = null!;

    public SceneObject bottomRightFrame = null!;
    public SceneObject missionButton = null!;
    public Label missionButtonText = null!;
    public PvPButtonPanel battleButton = null!;
    public CountBadge unseenBattlesIcon = null!;
    public SceneObject shopButton = null!;
    public CountBadge shopAvailablePurchasesIcon = null!;
    public SceneObject galaxyButton = null!;
    public SceneObject eventsPreview = null!;
    public BPHeadquartersButton headquartersButton = null!;
    public SceneObject rebuildAmmoButton = null!;

    IServerLoadIcon? UIManagerInterface.GetServerLoadIcon() => serverLoadIcon.OrNull();

    /// <summary>What runs now, and the way to the season. A starbase takes part in neither.</summary>
    internal void ShowEvents(bool show)
    {
        eventsPreview.Active = show && !UserManager.stationLogin;
        if (show) notices.CheckActiveBattlePass();
        else headquartersButton.Object.Active = false;
    }

    /// <summary>What the buttons look like, and which of them there are.</summary>
    internal void DressButtons()
    {
        foreach (var button in (SceneObject[])[battleButton.Object, shopButton, galaxyButton, missionButton])
            Dress(button, "newMenuLeftSideButton");
        foreach (var button in (SceneObject[])[optionsButton, messageButton, allianceButton, trophyButton])
            Dress(button, "buttonMessage");
        missionButtonText.Text = (UserManager.stationLogin ? "Return" : "Mission").Translate();
        messageLine.Object.Active = !Configuration.ShouldHideChat;
        messageButton.Active = !Configuration.ShouldHideChat;
        wikiButton.Active = FeatureManager.showWikiLinks && SharedManager.HasWebSite;

        static void Dress(SceneObject button, string key) =>
            button.Get<Image>().SetImageSprite(SpriteDesign.ByKey(key), nativeSize: false, ImageKind.Sliced);
    }
}
