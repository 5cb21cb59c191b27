using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Free Vorazir floats past the ship: a coin now and then, and a tug with a banner that pays, by letter, for watching
/// an advert.
/// </summary>
public sealed partial class FloatingGifts : Component
{
    private const int FirstTugLevel = 3;
    private const double CoinPause = 180, FirstCoin = 60, TugPause = 30;
    private const float CoinRange = 0.45f, TugHeight = -0.36f;

    public Template coin = null!, tug = null!;

    /// <summary>Until the player has taken a coin in this session, the first one comes sooner.</summary>
    [PerSession] private static partial bool HasCollected { get; set; }

    private static QVUser Player => UserManager.Instance.user;
    private static bool IsCoinAllowed =>
        !UserManager.stationLogin && Player.FreeVorazirReceivedToday < SettingsManager.Instance.settings.ProBonoLimit;
    private static bool IsBeginner => Player.IsInLessons && CurrentPlayer.Instance.ShipLevel < FirstTugLevel;
    private static bool IsTugAllowed => AdManager.AdReady && Configuration.ShouldShowAds && !TutorialManager.tutorialing
        && !IsBeginner
        && Player.FreeVorazirReceivedToday < Configuration.FREE_VORAZIR_LIMIT;
    private static bool IsQuiet => HomeScene.currentMainSceneState == MainSceneState.Default
        && MainSceneController.Instance.OrNull() is { gameReady: true };

    protected override void OnEnabled()
    {
        Run(Send(coin, HasCollected ? CoinPause : FirstCoin, CoinPause, static () => IsCoinAllowed,
            _ => (Random.Shared.NextSingle() * 2 - 1) * CoinRange * Object.Height, FloatingVorazirClicked));
        Run(Send(tug, TugPause, TugPause, static () => IsTugAllowed, BelowShip,
            static gift => gift.Get<AdBlimp>()!.BlimpClicked()));
    }

    /// <summary>
    /// The height at which a gift flies past below the ship. If the rooms leave no space above the tabs, it flies
    /// behind them.
    /// </summary>
    public float BelowShip(FloatingGift gift)
    {
        var half = gift.Object.Height / 2;
        return Math.Max(half - Object.Height / 2,
            Math.Min(TugHeight * Object.Height, MainSceneController.Instance!.view.LowestRoom - half));
    }

    /// <summary>
    /// Sends gifts one at a time; the pause begins when the last is gone. A gift fades on its way once it is no longer
    /// allowed.
    /// </summary>
    /// <param name="height">Above the middle of the window.</param>
    private IEnumerator<Wait> Send(Template gift, double first, double pause, Func<bool> isAllowed,
        Func<FloatingGift, float> height, Action<FloatingGift> taken)
    {
        yield return Wait.Seconds(first);
        while (true)
        {
            if (IsQuiet && isAllowed())
            {
                var sent = gift.Make<FloatingGift>(Object);
                sent.Float(height(sent), taken, () => !isAllowed());
                yield return Wait.Until(() => !sent.IsAlive());
            }
            yield return Wait.Seconds(pause);
        }
    }

    private static void FloatingVorazirClicked(FloatingGift clicked)
    {
        HasCollected = true;
        SoundManager.Instance.PlaySound("vorazir.ogg");
        UserManager.Instance.AddVoraZir(1);
        Player.Credits++;
        Player.ServerFreeVorazirReceivedToday = Player.FreeVorazirReceivedToday + 1;
        AnalyticsHelper.LogEvent("vorazir_gained", ("event_type", "Floating Vorazir"), ("amount", 1));
        clicked.FlyTo(MainSceneUIManager.Instance!.resourcePanel.vorazirIcon);
        ResourcePanel.UpdateAllResourcePanels();
    }
}
