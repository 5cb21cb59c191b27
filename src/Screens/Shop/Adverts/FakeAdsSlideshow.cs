using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Pictures of what is advertised, one after another.</summary>
public sealed class FakeAdsSlideshow : Component
{
    public List<string> fakeAdSpriteKeys = [];
    public double adInterval = 3;

    private GameTask? slides;

    /// <summary>Shows the first picture, and no other after it.</summary>
    public void ShowDefaultAd()
    {
        slides?.Stop();
        Show(0);
    }

    protected override void OnEnabled() => slides = Run(Slides());

    private IEnumerator<Wait> Slides()
    {
        for (var i = 0; fakeAdSpriteKeys.Count > 0; i = (i + 1) % fakeAdSpriteKeys.Count)
        {
            Show(i);
            yield return Wait.Seconds(adInterval);
        }
    }

    private void Show(int index)
    {
        if (index < fakeAdSpriteKeys.Count) Get<Image>()!.SetImageSprite(SpriteDesign.ByKey(fakeAdSpriteKeys[index]));
    }
}
