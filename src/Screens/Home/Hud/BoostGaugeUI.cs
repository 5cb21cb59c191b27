using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Time that gathers by itself and shortens waits.</summary>
public sealed partial class BoostGaugeUI : TempSingleton<BoostGaugeUI>
{
    public const int BoostGaugeLevelOneResearchId = 168, MinimumBoostRequirement = 300;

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
        return currentTime <= user.LastBoostDate ? 0 : (int)Math.Min(GetBoostGaugeCap(), user.BoostAmount + Math.Floor((currentTime - user.LastBoostDate).TotalSeconds));
    }

    public static string GetCappedTimeString(float seconds) => GetCappedTimeString(seconds, GetBoostGaugeCap());
    public static string GetCappedTimeString(float seconds, float cap) => SharedManager.ConvertTimeToString((int)Math.Min(seconds, cap));
}
