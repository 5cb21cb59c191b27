/*
 * Takes the research button from tap to refreshed screen. BuyResearch checks rights and obstacles,
 * then either starts the selected design or offers to rush the research under way. A start goes
 * through payment, BeginResearch and StartResearchComplete; a rush goes through AskToRush and
 * Rush. Both wait for the server's answer before they refresh the menu and the resource panels.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Begins research, or finishes what is under way for Vorazir or stored boost.</summary>
public sealed partial class ResearchMenuPanel
{
    public void BuyResearch()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (currentResearchDesignSelection is not { } design) return;
        var current = ResearchManager.GetCurrentResearch();
        // Starting needs canResearch alone; with research under way, canSpeedUpBuild is needed
        // too, since the tap may then spend something on rushing.
        if (!UserManager.MayAct(rank => rank.canResearch && (current == null || rank.canSpeedUpBuild)))
            Warn("Access Denied", AlliancePermissions.PermissionObstacle.Translate());
        else if (current?.ResearchDesign != design && ResearchManager.ResearchObstacle is { } reason)
            Warn("Research In Progress", reason.Translate());
        else if (current != null) AskToRush(current);
        else
        {
            // Both ways to pay end here. A design without a cost passes null, which BeginResearch
            // takes as a purchase without error.
            var paid = new QVSTypedActionCompletionHandler<ServerPurchase>(Object,
                purchase => BeginResearch(design, purchase));
            if (design.Cost is { } cost)
                PaymentHelper.Instance.AutoPayment(cost, paid, shouldMakePayment: false, ignoreServerCall: false);
            else paid.Invoke(null);
        }
    }

    private void BeginResearch(ResearchDesign design, ServerPurchase? purchase)
    {
        if (purchase?.error is { } error)
        {
            // An error with an empty message still gets a general text, so the alert is not blank.
            Warn("Oops", error.Message is { Length: > 0 } message ? message : "An error has occurred.".Translate());
            return;
        }
        SoundManager.Instance.PlaySound("chemistry.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ResearchManager.Instance.StartResearch(design.ResearchDesignId, SharedManager.CurrentTime(),
            (failure, _) => StartResearchComplete(failure));
    }

    private void StartResearchComplete(QVServerMessage? failure)
    {
        AlertController.HideWaitPanel();
        // Comes before the general failure, because without an answer a refresh could show a state
        // that is no longer true.
        if (failure is { HasNoAnswer: true })
        {
            // The research may have begun: only the server knows.
            AlertController.ShowReloadAlert(failure.Message);
            return;
        }
        // A refusal by the server still refreshes the menu and the resources; only a success goes
        // on to the room's check.
        if (failure != null) Warn("Oops", failure.Message);
        UpdateResearchMenu();
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        // The room may be gone by the time the answer comes, and then the check is left out.
        if (failure == null) selectedRoom.OrNull()?.Get<RoomMainEntity>()?.StartResearchCheck();
    }

    /// <summary>
    /// The order of the cases matters. A price below 1 rushes at once without a question. Stored
    /// boost comes before the look at the player's Vorazir, so a player with 30 at a price of 50 is
    /// still offered boost if it can be used, and otherwise sees the dialogue for too little
    /// Vorazir.
    /// </summary>
    private void AskToRush(QVResearch research)
    {
        var price = RushPrice(research);
        if (price.quantity < 1) Rush(research, withBoost: false);
        else if (BoostGaugeUI.CanUseBoostGauge)
            BoostGaugeUI.Ask("Rush Research".Translate(), "Speed up research by {0}?", research.ResearchTimeRemaining,
                () => Rush(research, withBoost: true));
        else if (UserManager.Vorazir < price.quantity) SharedManager.ShowInsufficientVorazirDialogue(price);
        else AlertController.ShowOptionPanel("Rush Research".Translate(),
            "Speed up research for {0} {1}?".Filled(price.Written, price.GetRewardName()),
            () => Rush(research, withBoost: false));
    }

    private void Rush(QVResearch research, bool withBoost)
    {
        // The answer belongs to the scene, which has to know it even if the panel was closed in the meantime.
        var done = new QVSTypedActionCompletionHandler<QVServerMessage>(Object.Parent, failure =>
        {
            // A failure asks for a reload and refreshes nothing here.
            if (failure != null)
            {
                AlertController.ShowReloadAlert(failure.Message);
                return;
            }
            SoundManager.Instance.PlaySound("chemistry.ogg");
            // The handler can outlive the panel, so only a living one is refreshed, while the
            // scene and the resource panels are updated either way.
            if (this.IsAlive()) UpdateResearchMenu();
            MainSceneUIManager.Instance.OrNull()?.CheckResearches();
            GameController.CurrentUIManager?.UpdateAllResourcePanels();
        });
        if (withBoost) ResearchManager.Instance.RushResearchBoostGauge(research, done);
        else ResearchManager.Instance.RushResearch(research, done);
    }

    private static void Warn(string title, string message) =>
        AlertController.ShowAlert(title.Translate(), message, isError: true);
}
