using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The order in which the game is loaded.</summary>
public sealed partial class DownloadSceneController
{
    /// <summary>
    /// The calls that load the game. Each line below a call runs only when that call is done.
    /// </summary>
    private IEnumerable<StartupStep> Steps()
    {
        WriteDebugStep("LiveOps");
        yield return new(Settings.DownloadLiveOps, static _ => ShowFailure(QVServerMessage.NoConnection.Translate()));

        Caption("Opening the captain's log");
        SimpleManager.ClearOldUserData();
        FirebaseController.Instance.ResetFirebaseToken();
        // Tasks that come with the start are no news, and raise no notices.
        TaskManager.CanCreateTaskNotifications = false;
        WriteDebugStep("User");
        yield return new(UserManager.Instance.DownloadUserLogin, ShowLoginFailure);
        if (UserManager.Instance.user.HasSpecialDebugAccess) DebugConsole.Start();
        // Only the login gives the exact time, at which maintenance may have begun.
        if (!UserManager.Instance.user.IsAdmin && StopBySettings()) yield break;

        if (UserManager.Instance.user.IsUnderAge && Settings.settings.IsFlagEnabled(SettingFlags.CheckAge))
            AlertController.ShowAlert("Placeholder Underage Warning".Translate(),
                "This is a placeholder underage warning message".Translate());

        if (FeatureManager.enableTranslationTable)
        {
            WriteDebugStep("Translations");
            var texts = new StartupStep(LocalizationManager.Instance.Prepare);
            yield return texts;
            // The game goes on with the texts that it has.
            if (!texts.Success)
                Log.Warning("Translations failed to download! May default to use cached translations. "
                    + texts.Message);
        }
        areTextsDone = true;
        Configuration.InitializeTTS();

        Reporters.SetPlayer(UserManager.Instance.user);
        FirebaseController.Instance.SetupFirebaseMessaging();
        FirebaseController.Instance.LogFirebaseToken();

        Caption("Charting the galaxy");
        ShowProgress();
        foreach (var part in TableSteps())
        {
            yield return new(part, ShowLoss);
            CountDownload();
        }

        Caption("Preparing the ship");
        if (!IsNewPlayer || IntroSceneController.IsSkipped)
            foreach (var step in ShipSteps())
                yield return step;

        loadingBar.OrNull()?.Value = 1;
        // Pictures have a panel of their own, which says how far they are.
        Caption("");
        yield return new(DownloadAssetFiles, static step => ShowFailure(step.Message));
        Finish();
    }

    private IEnumerable<StartupStep> ShipSteps()
    {
        // Players who skip the intro know the game, and need no lessons.
        if (IsNewPlayer)
        {
            UserManager.Instance.SetUserStatusState(UserStatus.SkippedTutorial, isOn: true);
            TutorialTips.MarkAllTipsGiven();
        }
        WriteDebugStep("Ship");
        yield return new(IsNewPlayer
            ? static done => ShipManager.Instance.ChooseShip(GenderType.Male, RaceType.White,
                DesignTables.ShipDesigns.All.First(static d => d.ShipLevel == 1).ShipDesignId, done)
            : static done => ShipManager.Instance.DownloadShip(UserManager.Instance.loginUserId, done), ShowLoss);
        Reporters.SetShip(ShipManager.Instance.PlayerShip?.ShipDesign);

        WriteDebugStep("User Tables");
        foreach (var part in DataUnionManager.Instance.PlayerSteps)
        {
            yield return new(part, ShowLoss);
            CountDownload();
        }
        // A battle whose end got no answer asks the home scene to reload this data, which has just been done.
        HomeScene.refreshOnReturn = false;
        SimpleManager.NotifyPlayerDataArrived();
        // The start goes on even if one of these checks fails.
        yield return new(VerifyCharacterEquipment);
        yield return new(VerifyUserPromotions);
        BattleManager.Instance.GetBattles();
    }

    private IEnumerable<Action<SimpleManager.DownloadDelegate>> TableSteps()
    {
        var tables = DataUnionManager.Instance;
        foreach (var table in DesignTables.All)
        {
            // The tables from the backgrounds on can come together, in two calls below.
            if (table == DesignTables.Files) WriteDebugStep("Files and Sprites");
            else if (table == DesignTables.Leagues) WriteDebugStep("Secondary Design Tables");
            else if (table == DesignTables.Backgrounds && IsUnion) break;
            else if (table == DesignTables.Backgrounds) WriteDebugStep("Primary Design Tables");
            yield return done => tables.CheckLoad(table, done);
        }
        if (!IsUnion) yield break;
        WriteDebugStep("required Design Tables");
        yield return tables.CheckLoadStaticDesigns;
        yield return tables.CheckLoadDynamicDesigns;
    }

    /// <summary>Has the server take off anything that crew is wearing although it isn't gear.</summary>
    private static void VerifyCharacterEquipment(SimpleManager.DownloadDelegate done)
    {
        var wearers = (ShipManager.Instance.PlayerShip?.QVMainCharacters ?? []).SelectMany(static member =>
            member.EquippedItems.Where(static item => item.ItemDesign is { IsGear: false })
                .Select(_ => member.CharacterId)).ToList();
        if (wearers.Count == 0) done(message: "", success: true);
        else CharacterManager.Instance.FixInvalidEquipment(string.Join(',', wearers),
            error => done(error?.Message ?? "", error == null));
    }

    /// <summary>Has the server clean up when a level for loyal customers counts as an offer.</summary>
    private static void VerifyUserPromotions(SimpleManager.DownloadDelegate done)
    {
        var promotions = PromotionManager.Instance;
        if (promotions.GetValidPromotion()?.PromotionType != PromotionType.VIP) done(message: "", success: true);
        else promotions.FixUserPromotions(new(promotions.Object, (_, _, _, _) =>
        {
            promotions.ResetPromotionCache();
            done(message: "", success: true);
        }));
    }

    private void Finish()
    {
        Settings.SettingsApplied();
        AnalyticsHelper.LogEvent("finish_loading");
        NotificationController.InitializeNotifications();
        CreatorManager.Instance.InitializeSDK();
        BankGroup.PreFilterBankGroups();
        IAPManager.Instance.InitializePurchasing();
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"Time Elapsed: {Clock.Current.Steady - started:0.00}"));
        if (!IsNewPlayer) TutorialManager.InitTutorialStatus();
        SoundManager.Instance.PreloadMusicAssets();
        var isAlertOpen = ShowBetaDisclaimer() || AnnounceMaintenance();
        if (!isAlertOpen) OpenGame();
    }
}
