/*
 * Plays a film before the ship appears, once to its end and once with a failure during
 * preparation. Film takes its position from the game's clock, so running frames is what moves it
 * on. The address stored at the end of the test records that the film was shown.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The film before the ship.</summary>
public sealed class FeatureSceneTests
{
    [Theory]
    [InlineData(false, 9)]      // a second's pause and all but the last two of ten seconds
    [InlineData(true, 0)]
    public void A_film_leads_to_the_ship_and_is_not_offered_again(bool fails, int seconds)
    {
        using var home = new HomeGame();
        SettingsManager.Instance.settings.FeaturedVideoURL = "film";
        OutsideServices.Videos = _ => new Film(fails);
        SharedManager.GoToSceneAsync("FeatureScene");
        home.Game.Until(static () => Scenes.Current.ActiveName == "FeatureScene");
        home.Game.Frames(64 * (seconds - 1));
        Assert.Equal("FeatureScene", Scenes.Current.ActiveName);
        home.Game.Frames(64 * 4);
        home.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        Assert.Equal("film", Preferences.Current.GetString("LastShownFeaturedVideoURL"));
    }

    private sealed class Film(bool fails) : IVideo
    {
        private double? began;

        public bool IsPlaying => began != null;
        /// <summary>
        /// Subtraction binds tighter than ??, so without a start time the difference is null and
        /// the position is 0.
        /// </summary>
        public double Position => Clock.Current.Now - began ?? 0;
        public double Length => 10;

        public void Prepare(string url, Action failed)
        {
            if (fails) failed();
        }

        public void Play() => began = Clock.Current.Now;
        public void Stop() => began = null;
    }
}
