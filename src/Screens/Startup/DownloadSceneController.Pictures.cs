/*
 * Picks the pictures of the loading scene, animates their entrance and writes debug lines.
 * UpdateLoadingScreenImages pairs each image with the sprite from the settings and a built-in one,
 * and Dress chooses between them. Called without dynamicLoading, it relies on the tables kept on
 * the device; called with it, Dress also fetches missing files and swaps the picture in when one
 * arrives. Parts of the scene may be absent, so images are checked before use.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The server can dress the loading scene for an event; what
/// it doesn't name, or what isn't here yet, is the game's own.
/// </summary>
public sealed partial class DownloadSceneController
{
    private const float TitleRise = 30;

    /// <param name="dynamicLoading">
    /// Pictures that aren't on the device are fetched; this can't be done until the tables are in.
    /// </param>
    private void UpdateLoadingScreenImages(bool dynamicLoading)
    {
        var setting = Settings.settings;
        // An id of 0 names no picture. With all five at 0 the kept tables aren't loaded, since no
        // file has to be looked up.
        var isDressed = ((int[])
        [
            setting.LoadingTitleSpriteId, setting.LoadingSubtitleSpriteId, setting.LeftLoadingSpriteId,
            setting.RightLoadingSpriteId, setting.LoadingShipSpriteId
        ]).Any(static id => id != 0);
        if (isDressed && !dynamicLoading)
        {
            DesignTables.Files.LoadKept();
            DesignTables.Sprites.LoadKept();
        }
        Dress(titleImage, setting.LoadingTitleSprite,
            GetTitleImageByLanguage(LocalizationManager.CurrentServerLanguage), dynamicLoading,
            ignoreModifiedDate: true);
        Dress(subTitleImage, setting.LoadingSubtitleSprite, "loading.subtitle", dynamicLoading,
            ignoreModifiedDate: true);
        Dress(loadingCrewLeft, setting.LeftLoadingSprite, "loading.crew.left", dynamicLoading);
        Dress(loadingCrewRight, setting.RightLoadingSprite, "loading.crew.right", dynamicLoading);
        Dress(flight.OrNull()?.loadingShip, setting.LoadingShipSprite, "loading.ship", dynamicLoading);
    }

    /// <summary>
    /// The switch binds tighter than the plus, so it picks only the ending: "ja" gives
    /// Props/QVS-main-title-jpn, and "en" the name without an ending.
    /// </summary>
    private static string GetTitleImageByLanguage(string language) => "Props/QVS-main-title" + language switch
    {
        "zh-Hans" or "zh-China" => "-chn",
        "zh-Hant" => "-cht",
        "ja" => "-jpn",
        "ko" => "-kor",
        _ => "",
    };

    /// <param name="ignoreModifiedDate">Whether an older version of the picture will do.</param>
    private static void Dress(Image? image, SpriteDesign? wanted, string own, bool dynamicLoading,
        bool ignoreModifiedDate = false)
    {
        if (!image.IsAlive()) return;
        if (wanted?.ImageQvFile is not { } file)
        {
            image.Sprite = Sprites.Current.Find(own);
            return;
        }
        var isHere = file.DoesFileExist(ignoreModifiedDate);
        // While the wanted picture is missing, one already shown stays, and the built-in one only
        // fills an empty image.
        image.Sprite = isHere ? wanted.EngineSprite : image.Sprite ?? Sprites.Current.Find(own);
        if (isHere || !dynamicLoading) return;
        AssetFileManager.downloadAsset(file,
            new DownloadAssetsCompletionHandler(image.Object, (_, progress, _, success, _, _, _) =>
            {
                // The swap waits for 100 percent with success. After a failure the interim picture
                // stays.
                if (progress == 100 && success) image.Sprite = wanted.EngineSprite;
            }), downloadSeed: 0);
    }

    private void UpdateLoadingFlare() => flight.OrNull()?.Burn(FeatureManager.showLoadingFlare);

    /// <summary>What is loading now, shown on test servers.</summary>
    private void WriteDebugStep(string step) => WriteDebug("Debug: Currently downloading " + step);

    private void WriteDebug(string line)
    {
        if (!debugLines.IsAlive()) return;
        debugLines.Active = !Configuration.IsProdEnvironment && FeatureManager.showDebugFeatures;
        if (debugLines.Active) DebugConsole.Start();
        debugServerText!.Text = "Server: " + Configuration.ServerName;
        loadingDebugText!.Text = line;
    }

    private void ShowLoadingSceneObjects()
    {
        UpdateLoadingFlare();
        if (loadingObj.OrNull()?.Get<OpacityGroup>() is not { } group) return;
        group.Alpha = 0;
        group.FadeTo(1, 0.5);
        if (titleImage.IsAlive())
        {
            // The title's own place is the goal: at Y 100 it jumps to 70 and rises back to 100.
            var place = titleImage.Object.AnchoredPosition;
            titleImage.Object.AnchoredPosition = place with { Y = place.Y - TitleRise };
            titleImage.Object.MoveAnchoredTo(place, 1).With(Ease.QuadOut);
        }
        if (!subTitleImage.IsAlive()) return;
        subTitleImage.Alpha = 0;
        // The delay lets the title finish its rise first, so the subtitle is fully visible 2.5
        // seconds after the start.
        subTitleImage.FadeTo(1, 1.5, delay: 1).With(Ease.QuadOut);
    }
}
