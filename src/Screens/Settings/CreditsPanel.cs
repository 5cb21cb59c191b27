using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The people and tools that made the game. The list climbs by itself until the player moves it.</summary>
public sealed class CreditsPanel : MenuPanel
{
    /// <summary>Units a second.</summary>
    private const float Pace = 12;

    public SceneObject background = null!, audience = null!;
    public ScrollArea names = null!;

    private Vector2 place;

    public override void RefreshCurrentView()
    {
        if (names.Offset != place) return;
        place.Y += Pace * (float)Clock.Current.RealDelta;
        if (names.Range.Y > 0 && place.Y > names.Range.Y) place = default;
        names.Offset = place;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SoundManager.Instance.PlayMusic("GameShow");
        background.SetImageSprite(SpriteDesign.ByKey("CreditsBackground"));
        audience.SetImageSprite(SpriteDesign.ByKey("credits.audience"));
    }

    /// <summary>Only the home scene has music to go back to; any other brings its own.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (MainSceneController.Instance.IsAlive()) HomeViews.PlayMusic();
    }
}
