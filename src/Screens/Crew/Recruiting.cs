using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Pays for a draw and brings the new crew member, for the shop and for the scene that shows who came.
/// </summary>
/// <param name="owner">The component whose life the payment is bound to.</param>
/// <param name="settled">
/// Runs when the draw is called off, or waits until what is missing has been bought: the owner's buttons work again.
/// </param>
/// <param name="arrived">Runs with the new crew member, once all pictures are at hand.</param>
public sealed class Recruiting(Component owner, Action settled, Action<QVMainCharacter> arrived)
{
    private static readonly Color Promised = new(1, 0.92156863f, 0.015686275f);

    private static QVUser User => UserManager.Instance.user;

    public static int MaxToday => SettingsManager.Instance.settings.MaxDailyDraws
        + (PromotionManager.Instance.GetCurrentVipLevel()?.ExtraCrewDraws ?? 0);
    public static int LeftToday => MaxToday - User.DrawsUsedToday;
    public static bool IsLimited => SettingsManager.Instance.settings.MaxDailyDraws > 0;

    /// <summary>
    /// If no more crew can join, tells the player why and how to dismiss a crew member, and returns true.
    /// </summary>
    public static bool StopWhenFull()
    {
        if (ShipManager.Instance.PlayerShip?.RecruitObstacle is not { } reason) return false;
        AlertController.ShowAlert("Too many crew members!".Translate(),
            $"{reason.Translate()}\n\n{"You can fire unwanted crew by dragging them into space".Translate()}",
            isError: true);
        return true;
    }

    /// <summary>Says after how many more draws a hero is certain.</summary>
    /// <param name="later">The text, with a place for that number.</param>
    /// <returns>Whether such draws bring a hero at all.</returns>
    public static bool ShowPromise(Label label, DrawDesign? draw, string later)
    {
        label.Object.Active = draw?.GuaranteedHeroicDraws > 0;
        if (!label.Object.Active) return false;
        var left = draw!.GuaranteedHeroicDraws - (User.CrewDraws.Draws?.GetValueOrDefault(draw.DrawDesignId) ?? 0);
        label.Text = left > 1
            ? later.Filled(string.Create(CultureInfo.InvariantCulture, $"<color=yellow>{left}</color>"))
            : "Draw now to get hero crew!".Translate();
        label.Color = left > 1 ? Color.White : Promised;
        return true;
    }

    /// <summary>Makes sure that the draw can be paid for, then draws. What is missing can be bought first.</summary>
    public void CrewPurchaseConfirmed(DrawDesign draw, int price)
    {
        if (draw.Cost is not { } cost) return;
        var whole = new QVResourceGroup(cost) { quantity = price };
        if (PaymentHelper.CurrencyLackAmount(whole) > 0)
        {
            // The player may decide against buying what is missing, so the buttons already work again.
            settled();
            if (cost.resourceType == CurrencyType.Vorazir)
            {
                SharedManager.ShowInsufficientVorazirDialogue(whole);
                return;
            }
        }
        PaymentHelper.Instance.AutoPayment(whole, new(owner.Object, payment => HireCrew(draw, payment?.error)),
            shouldMakePayment: false, ignoreServerCall: false);
    }

    /// <summary>Fetches the pictures of a crew member who has just joined.</summary>
    public void CrewPurchasedSuccessfully(QVMainCharacter member)
    {
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, member.CharacterDesign);
        AlertController.StartAssetDownload(files, endAction: _ => arrived(member));
    }

    private void HireCrew(DrawDesign draw, QVServerMessage? error)
    {
        if (error != null)
        {
            settled();
            AlertController.ShowRefusal(error);
            return;
        }
        TutorialManager.FadeOutTutorial();
        AlertController.ShowWaitPanel("Drawing new crew...".Translate());
        CharacterManager.Instance.DrawNewCharacter(draw, CrewPurchased);
    }

    private void CrewPurchased(DrawDesign draw, QVMainCharacter? member, string url, string? message, bool success)
    {
        AlertController.HideWaitPanel();
        if (!success || member?.CharacterDesign is not { } design)
        {
            AlertController.ShowReloadAlert(success ? "An error has occurred.".Translate() : message ?? "",
                success ? "Error" : "Oops");
            return;
        }
        CrewDisplaySceneController.currentDrawDesign = draw;
        CrewPurchasedSuccessfully(member);
        AnalyticsHelper.LogEvent("draw_crew",
            ("character_design_id", member.CharacterDesignId.ToString(CultureInfo.InvariantCulture)),
            ("draw_design_id", draw.DrawDesignId.ToString(CultureInfo.InvariantCulture)));
    }
}
