/*
 * Plays a whole instant mission inside one panel. ShowMenu draws the first step and tells its
 * story; UpdateStorySelections then offers the next steps as buttons, draws one of them, or offers
 * the end. SelectStoryEvent moves along untitled steps locally and sends a titled one to the
 * server, whose reply arrives in MissionEventSelected. CloseMenu doubles as the way onward, and
 * the four flags decide whether it continues the text, finishes the mission, closes the panel or
 * does nothing. FinishMissionStory hands over to a battle or an adventure, or settles the rewards
 * through EndWith.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A short mission in a panel over the map: a choice, and at once what it brings.</summary>
public sealed partial class InstantMissionPanel : MenuPanel
{
    private const string NoOrders = "<UserCommands><Commands></Commands></UserCommands>";

    /// <summary>
    /// The step being told. Draws, choices and the server's reply replace it.
    /// </summary>
    private QVMissionEvent? missionEvent;
    /// <summary>
    /// Null until the server has accepted a choice. Until then the draws use 0 as the battle's id.
    /// </summary>
    private QVBattle? missionBattle;

    /// <summary>How many draws this panel has made, and how many before the last one: for the server.</summary>
    private int missionCount, lastMissionCount;

    /// <summary>
    /// In this order: a choice was sent; the story has ended; the server is being told; it has answered, or the panel
    /// may close without an answer.
    /// </summary>
    private bool missionSelected, missionFinished, missionFinalizing, missionFinalized;

    public StoryTeller teller = null!;
    public SceneObject buttonsPanel = null!;
    public Button finishButton = null!;
    public Template choice = null!;

    [PerSession] public static partial MissionDesign? selectedMissionDesign { get; set; }

    /// <summary>Runs when the panel closes, with or without a choice.</summary>
    [NotCopied] public Action? closeAction { get; set; }

    public override void ShowMenu()
    {
        base.ShowMenu();
        if (selectedMissionDesign is not { } mission) return;
        titleText.Text = mission.MissionTitle;
        missionEvent = SelectRandomMissionEvent(mission.GetChildMissionEvents());
        teller.Tell([.. mission.StoryTexts, .. missionEvent?.StartDescriptionTexts ?? []], UpdateStorySelections);
    }

    /// <summary>Goes on with the story before the choice, and with the end after it.</summary>
    public override void CloseMenu()
    {
        // The story is over but its outcome hasn't been started. The next close does that instead
        // of closing.
        var isAtEnd = missionFinished && !missionFinalizing && !missionFinalized;
        var isBeforeEnd = !missionFinished && !missionSelected;
        // As long as text is being typed or no choice is on offer, closing moves the text on. Once
        // the buttons are there, it closes the panel without a choice. If a choice was sent and
        // nothing is finalized, none of the branches applies and the panel stays open.
        if (isAtEnd) FinishMissionStory();
        else if (isBeforeEnd && (teller.IsTyping || buttonsPanel.Children.Count == 0)) teller.ContinueMissionStory();
        else if (missionFinalized || !missionSelected)
        {
            // Cleared after the call, so that a later close of the same panel doesn't run it
            // again.
            closeAction?.Invoke();
            closeAction = null;
            base.CloseMenu();
        }
    }

    public void SelectStoryEvent(QVMissionEvent step)
    {
        missionEvent = step;
        // CloseMenu counts these buttons. With the old ones gone, it can move on the text of the
        // new step.
        buttonsPanel.DestroyChildren();
        // A step without a title is a mere link in the story: its text leads straight to the steps
        // that follow it. A titled step is the choice that counts, and it is sent after its text,
        // or at once if it has none.
        if (string.IsNullOrWhiteSpace(step.Title)) teller.Tell(step.StartDescriptionTexts, UpdateStorySelections);
        else if (step.StartDescriptionTexts.Count > 0) teller.Tell(step.StartDescriptionTexts, () => Send(step));
        else Send(step);
    }

    private void UpdateStorySelections()
    {
        // After a choice was sent there is nothing more to choose, so an empty list leads to the
        // end.
        var children = missionEvent == null || missionSelected
            ? []
            : selectedMissionDesign!.GetChildMissionEventsOfMissionEvent(missionEvent.MissionEventId);
        var open = MissionDraw.Open(children, UserManager.Instance.user);
        // Whether to draw is judged by all children, but the draw is made among the open ones. If
        // it yields nothing, the second condition fails as well and the end is offered. The order
        // of the conditions also matters, because SelectRandomMissionEvent counts a draw each time
        // it is called.
        if (MissionDraw.IsDrawn(children) && SelectRandomMissionEvent(open) is { } drawn) SelectStoryEvent(drawn);
        else if (open.Count > 0 && !MissionDraw.IsDrawn(children)) open.ForEach(Offer);
        else OfferEnd();
    }

    private void Offer(QVMissionEvent step)
    {
        var button = choice.Make<StorySelection>(buttonsPanel);
        button.QvMissionEvent = step;
        button.selectAction = SelectStoryEvent;
        button.UpdateUI();
    }

    private void OfferEnd()
    {
        // From now on CloseMenu leads to FinishMissionStory, unless finalizing has begun.
        missionFinished = true;
        finishButton.Object.Active = true;
        finishButton.Interactable = true;
    }

    private QVMissionEvent? SelectRandomMissionEvent(List<QVMissionEvent> choices)
    {
        // The draw uses the count from before it, and Send reports that same number. The first
        // draw works with 0 and leaves missionCount at 1; the second works with 1.
        lastMissionCount = missionCount;
        missionCount++;
        var user = UserManager.Instance.user;
        return MissionDraw.NextInstant(choices, missionBattle?.BattleId ?? 0, user.DailyMissionsAttempted.Values.Sum(),
            user.LastLoginDate.Second, lastMissionCount);
    }

    private void Send(QVMissionEvent step)
    {
        // Set before the request goes out. CloseMenu then finds a choice that is neither finished
        // nor finalized and keeps the panel open until the reply.
        missionSelected = true;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        MissionManager.Instance.SelectInstantMission(MissionEventSelected, selectedMissionDesign!.MissionDesignId,
            step.MissionEventId, lastMissionCount, messageId: 0);
    }

    private void MissionEventSelected(QVBattle? battle, QVMissionEvent? step, QVServerMessage? message,
        ErrorCode errorCode, List<VoteResult> results, Vote? vote)
    {
        AlertController.HideWaitPanel();
        if (message != null)
        {
            // After a refusal there is no outcome to settle. All three flags are set so that
            // CloseMenu passes over its first two branches and really closes the panel.
            HomeScene.noWarpAnimation = true;
            missionFinalized = true;
            missionFinalizing = true;
            missionFinished = true;
            AlertController.ShowRefusal(message, () =>
            {
                if (errorCode == ErrorCode.CriticalError)
                    GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.LoadingScene));
                else CloseMenu();
            });
            return;
        }
        // Must run before missionEvent is replaced below, as the price belongs to the chosen step
        // and not to the one in the reply.
        MissionGains.ReportPrice(missionEvent);
        missionBattle = battle;
        missionEvent = step ?? missionEvent;
        // A step in the reply is told from its start. Without one, the chosen step remains and its
        // closing text is told.
        teller.Tell(step?.StartDescriptionTexts ?? missionEvent!.EndDescriptionTexts, OfferEnd);
    }

    private void FinishMissionStory()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (missionBattle is not { } battle || missionEvent is not { } step)
        {
            // Allows the panel to close. Otherwise the alert's closing action would come back to
            // this method through CloseMenu.
            missionFinalized = true;
            AlertController.ShowAlert("Error".Translate(),
                $"{"An error has occurred.".Translate()} {"Please try again later.".Translate()}", isError: true,
                closeAction: CloseMenu);
            return;
        }
        if (step.MissionEventType == MissionEventType.Battle)
        {
            // A player without a weapon may go to the shop first. The panel can be closed then, and the battle waits.
            missionFinalized = true;
            ShipReadiness.GoArmed(() =>
            {
                // The battle really begins here, so the permission to close is withdrawn: with
                // missionFinalizing set and missionFinalized cleared, CloseMenu does nothing.
                finishButton.Interactable = false;
                missionFinalized = false;
                missionFinalizing = true;
                MatchStart.Mission(battle, step);
            });
            return;
        }
        finishButton.Interactable = false;
        missionFinalizing = true;
        if (step.MissionEventType == MissionEventType.Adventure) MatchStart.Adventure(battle, step);
        else EndWith(battle, step);
    }

    private void EndWith(QVBattle battle, QVMissionEvent step)
    {
        MissionManager.Instance.CompleteMissionEvent(step);
        // The first reward alone decides the outcome. If its quantity is -5, the defender has won;
        // without any rewards the comparison with null is false and the attacker has won.
        var isLoss = step.RewardItems.FirstOrDefault()?.quantity < 0;
        battle.OutcomeType = isLoss ? OutcomeType.DefenderWon : OutcomeType.AttackerWon;
        BattleManager.Instance.FinaliseBattle(battle, attackingShipHp: 0, NoOrders, clientResultString: null,
            evaluateBattleReport: false,
            new(Object, (message, success, _, _) =>
            {
                // missionFinalized stays false here, so the panel can't be closed as if the
                // mission had been settled.
                if (!success)
                {
                    AlertController.ShowReloadAlert(message);
                    return;
                }
                missionFinalized = true;
                MissionGains.ReportItems(step);
                if (isLoss) MissionGains.ReportLosses(battle, MissionGains.Lost);
                else if (step.RewardItems.Count > 0) MissionGains.Report(battle, MissionGains.OfStory);
                GameController.CurrentUIManager?.UpdateAllResourcePanels();
                // With nothing to list the panel closes at once, otherwise after the player has
                // closed the alert.
                if (step.RewardItems.Count == 0) CloseMenu();
                else AlertController.ShowAlert((isLoss ? "You Lost:" : "You Gained:").Translate(), Gains(step),
                    closeAction: CloseMenu);
            }));
    }

    /// <summary>The server's reply already contains the new stocks: this is only the text.</summary>
    private static string Gains(QVMissionEvent step) =>
        string.Join('\n', step.RewardItems.OrderBy(static reward => reward.resourceType).Select(Gain));

    private static string Gain(QVResourceGroup reward)
    {
        // A negative number brings its own minus sign, so only the plus has to be added.
        var sign = reward.quantity < 0 ? "" : "+";
        var quantity = QVBattle.WithBonus(reward.quantity, league: 0, UserManager.Instance.user.IsVIP);
        return sign + reward.Counted($"<color=yellow>{quantity}</color>");
    }
}
