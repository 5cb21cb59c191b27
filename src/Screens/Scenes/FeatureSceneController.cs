/*
 * Plays the film from the settings and goes on to the main scene when it nears its end or fails to
 * load. Begin prepares the film and starts a coroutine that plays it after a pause. The error
 * callback only sets a flag. OnFrame polls that flag and the film's position, and decides from
 * them when to change the scene and whether the loading panel shows.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a film once before the game goes on to the ship.</summary>
public sealed class FeatureSceneController : ShowcaseScene<FeatureSceneController>
{
    private const double FadeTime = 0.4;
    private const double Pause = 1;

    /// <summary>The next scene opens while the film's last seconds run.</summary>
    private const double Rest = 2;

    private IVideo? video;
    private bool errorLoadingVideo;
    private bool showLoadingUI = true;
    private Tween? loadingTween;

    public Image picture = null!;
    public OpacityGroup loadingUI = null!;

    protected override bool CanBegin => OutsideServices.Videos != null;

    /// <summary>A film that fails or is skipped isn't offered again.</summary>
    protected override void Begin()
    {
        var url = SettingsManager.Instance.settings.FeaturedVideoURL;
        Preferences.Current.SetString("LastShownFeaturedVideoURL", url);
        Preferences.Current.Save();
        video = OutsideServices.Videos!(picture);
        video.Prepare(url, () => errorLoadingVideo = true);
        SoundManager.Instance.StopMusic();
        Run(PlayAfterPause(video));
    }

    protected override void OnFrame()
    {
        if (video == null) return;
        // A 30-second film counts as over at 28. Without the check for playing, a position and
        // length of 0 would pass too, since 0 >= -2.
        var isOver = video.IsPlaying && video.Position >= video.Length - Rest;
        if (errorLoadingVideo || isOver) LoadNextScene(nameof(GameSceneName.MainScene));
        ToggleLoadingUI(!video.IsPlaying && !errorLoadingVideo && !changingScenes);
    }

    protected override void OnDestroyed() => video?.Stop();

    private static IEnumerator<Wait> PlayAfterPause(IVideo film)
    {
        yield return Wait.Seconds(Pause);
        film.Play();
    }

    private void ToggleLoadingUI(bool show)
    {
        if (showLoadingUI == show) return;
        showLoadingUI = show;
        loadingTween?.Stop();
        loadingTween = loadingUI.FadeTo(show ? 1 : 0, FadeTime);
    }
}
