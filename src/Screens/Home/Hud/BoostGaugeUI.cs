using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Time that gathers by itself and shortens waits.</summary>
public sealed partial class BoostGaugeUI : TempSingleton<BoostGaugeUI>
{
    public const int BoostGaugeLevelOneResearchId = 168, MinimumBoostRequirement = QVUser.MinBoost;
    private const float MinSparks = 10, MoreSparks = 40;

    /// <summary>What is stored, from 0 to the cap.</summary>
    public readonly record struct BoostGauge(float Seconds, float CapHours)
    {
        public float Hours => Math.Clamp(Seconds / 3600, 0, CapHours);

        /// <summary>Everything that is stored, but at most 60; 0 once the gauge is full.</summary>
        public float Minutes => Hours >= CapHours || Seconds < 0 ? 0 : Math.Min(Seconds / 60, 60);
        public float Value => CapHours > 0 ? Hours / CapHours : 0;
        public override string ToString() => GetCappedTimeString(Seconds, CapHours * 3600);
    }

    public Image fill = null!;
    public Label valueText = null!;

    /// <summary>Sparks over what is filled: the fuller, the more.</summary>
    public Particles fillGlowParticles = null!;

    /// <summary>Asks whether stored boost may shorten a wait, and says how much of it there is.</summary>
    /// <param name="question">With a place for the time.</param>
    public static void Ask(string title, string question, double secondsLeft, Action boost)
    {
        var stored = GetBoostGaugeAmount();
        var time = GetCappedTimeString((float)Math.Min(stored, secondsLeft));
        var asked = question.Filled(time);
        AlertController.ShowOptionPanel(title,
            $"{asked}\n{"Stored boost".Translate().WithValue(SharedManager.ConvertTimeToString(stored))}", yes =>
            {
                if (yes) boost();
            }, Written(time));
    }

    /// <summary>Stored boost does the same as premium currency: the player chooses between them.</summary>
    public static void AskWhich(string title, QVResourceGroup price, Action pay, Action boost)
    {
        const int premiumCurrency = 0;
        AlertController.ShowOptionPanel(title, "Finish with Vorazir or with stored boost?".Translate(), [
            new(price.Counted(price.Written)),
            new(Written(SharedManager.ConvertTimeToString(GetBoostGaugeAmount())))
        ], choice =>
        {
            if (choice == premiumCurrency) pay();
            else boost();
        });
    }

    public static bool BoostGaugeEnabled => GetBoostGaugeCap() > 0;
    public static bool HasMinimumResearch => QVResearch.IsCompleted(BoostGaugeLevelOneResearchId);
    public static bool CanUseBoostGauge => BoostGaugeEnabled && GetBoostGaugeAmount() >= MinimumBoostRequirement;

    /// <summary>In seconds, like all amounts here; 0 switches the gauge off.</summary>
    public static int GetBoostGaugeCap() => SettingsManager.Instance.settings.BoostGaugeMobile;
    public static int GetBoostGaugeCapInHours() => GetBoostGaugeCap() / 3600;
    public static int GetBoostGaugeAmount() => GetBoostGaugeAmount(SharedManager.CurrentTime());

    public static int GetBoostGaugeAmount(DateTime currentTime)
    {
        var user = UserManager.Instance.user;
        return currentTime <= user.LastBoostDate
            ? 0
            : (int)Math.Min(GetBoostGaugeCap(),
                user.BoostAmount + Math.Floor((currentTime - user.LastBoostDate).TotalSeconds));
    }

    public static string GetCappedTimeString(float seconds) => GetCappedTimeString(seconds, GetBoostGaugeCap());
    public static string GetCappedTimeString(float seconds, float cap) =>
        SharedManager.ConvertTimeToString((int)Math.Min(seconds, cap));

    public BoostGauge GetBoostGauge() =>
        new(Math.Clamp(GetBoostGaugeAmount(), 0, Math.Max(0, GetBoostGaugeCap())), GetBoostGaugeCap() / 3600f);

    public void RefreshGauge()
    {
        var gauge = GetBoostGauge();
        var isThere = gauge.CapHours > 0 && HasMinimumResearch;
        fillGlowParticles.Object.Active = isThere;
        valueText.Object.Active = isThere;
        fill.Object.Active = isThere;
        fill.Fill = gauge.Value;
        var width = gauge.Value * fill.Object.Width;
        fillGlowParticles.Rate = gauge.Value * MoreSparks + MinSparks;
        fillGlowParticles.Shape = new Vector2(width, fill.Object.Height);
        fillGlowParticles.Object.AnchoredPosition = new Vector2(width / 2, 0);
        // "3h" instead of "3h+".
        valueText.Text = SharedManager.ConvertTimeToString((int)gauge.Seconds, TimeFormat.Single).Replace("+", "",
            StringComparison.Ordinal);
        if (Object.Get<OpacityGroup>() is { } group)
        {
            group.Alpha = isThere ? 1 : 0;
            group.CatchesPointer = isThere;
        }
    }

    public void OpenBoxUI()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel("BoostGaugeMenuPanel");
    }

    protected override void OnStart() => Run(Refresh());

    public static string Written(string time) => $"{"Boost".Translate()} {time}";

    private IEnumerator<Wait> Refresh()
    {
        while (true)
        {
            RefreshGauge();
            yield return Wait.Seconds(0.5);
        }
    }
}
