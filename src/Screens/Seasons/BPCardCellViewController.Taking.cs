/*
 * Moves the card and carries out what the player does with it: collecting its reward or buying the
 * way to the next tier. Both actions block the panel's touch input, send a request and go on in a
 * completion method, which may find the panel closed and therefore looks it up again. UpdateUI
 * redraws the card whenever its state may have changed, and the animations are timed around that
 * call.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class BPCardCellViewController
{
    /// <summary>
    /// Bump and Stamp are scales, with 1 as the normal size; Lift and BobHeight are distances.
    /// </summary>
    private const float Bump = 1.05f, Lift = 10, Stamp = 2;
    private const double BumpTime = 0.08, Turn = 0.3, StampTime = 0.15, EnableDelay = 0.7;
    private const float BobHeight = 10, BobTime = 3, MinBobDelay = 0.2f, MaxBobDelay = 1.5f;
    private const double FirstDelay = 0.1, DelayPerCard = 0.15, AppearTime = 0.3, LineGrowTime = 0.5;
    private static readonly Color Ready = Color.Of(70, 208, 122);

    /// <summary>The card turns and shows its new side.</summary>
    public void PlayUnlockAnimation()
    {
        // A reward that has been claimed already needs no turn, just its current look.
        if (Reward.HasClaimed)
        {
            UpdateUI();
            return;
        }
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        // The width shrinks to 0 in 0.3 seconds. UpdateUI changes the look at that moment, when
        // nothing of the card can be seen, and the new side opens in another 0.3 seconds.
        CellFramelContainer.ScaleTo(new Vector3(0, 1, 1), Turn).With(Ease.QuadIn).Then(() =>
        {
            SoundManager.Instance.PlaySound("RewardUnlock.ogg");
            UpdateUI();
            CellFramelContainer.ScaleTo(Vector3.One, Turn).With(Ease.QuadOut).Then(() => Throw(sparks));
        });
    }

    /// <summary>Throws sparks when the season's line passes the card's point.</summary>
    public void PlayUnlockPointEffect() => Throw(unlockPointEffect);

    /// <summary>Throws sparks. They come out from behind the card or its point, never across a text.</summary>
    private void Throw(Particles from)
    {
        from.StartColor = IsPremium ? Premium : Ready;
        from.Object.Active = true;
        from.Burst(from.MaxCount);
        // Switches the particles off when the longest-lived of them has gone.
        Motion.After(this, from.MaxLife, () => from.Object.Active = false);
    }

    /// <summary>The cards come one after another.</summary>
    /// <param name="place">Counted from the first that is seen.</param>
    public void Appear(int place)
    {
        // The third card, at place 2, starts after 0.1 + 0.15 * 2 = 0.4 seconds, and its rush
        // button fades in after twice that, 0.8 seconds.
        var delay = FirstDelay + DelayPerCard * place;
        CellFramelContainer.LocalScale = new Vector3(0, 0, 1);
        PointLine.LocalScale = new Vector3(1, 0, 1);
        CellFramelContainer.ScaleTo(Vector3.One, AppearTime, delay).With(Ease.QuadOut);
        PointLine.ScaleTo(Vector3.One, LineGrowTime, delay);
        rushOpacity.Alpha = 0;
        rushOpacity.FadeTo(1, AppearTime, delay * 2);
    }

    /// <summary>Keeps the card moving up and down. The thread to its point begins behind it.</summary>
    private void Bob() => Motion.Count(this, 0, BobHeight, BobTime,
        up => CellFramelContainer.DrawOffset.Place = new Vector2(0, MathF.Round(up)),
        float.Lerp(MinBobDelay, MaxBobDelay, Random.Shared.NextSingle())).With(Ease.QuadIn).Alternates = true;

    private void CellClicked()
    {
        // A short swell answers every click, whatever comes of it.
        CellFramelContainer.ScaleTo(new Vector3(Bump, Bump, 1), BumpTime)
            .Then(() => CellFramelContainer.ScaleTo(Vector3.One, BumpTime));
        // IsCollectable is asked afresh, while readyFrame still shows what the last UpdateUI
        // found. A card that looks ready but can't be collected gets the explanation below, and
        // the others show what their reward is.
        if (Reward.IsCollectable && BPPanelController.instance.IsAlive()) CollectReward();
        // The season has ended while its pass was open.
        else if (readyFrame.Active && !track.skipUpdateProgress)
            AlertController.ShowAlert("Season".Translate(), RewardManager.EndObstacle.Translate());
        else BPCardUI.ShowRewardInfo(Reward, canPurchasePremium: true);
    }

    private void CollectReward()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Keeps further touches away until the answer is there. RewardCollectionComplete has to
        // end this on either outcome.
        BPPanelController.instance!.BlockTouchUIContainer(enable: true);
        RewardManager.Instance.PurchaseRewardDesign(Reward, RewardCollectionComplete);
    }

    private void RewardCollectionComplete(QVServerMessage? error, bool refreshItems, bool refreshCrews,
        bool refreshRooms)
    {
        if (error != null)
        {
            // Nothing is animated after a refusal, so the panel is freed at once.
            BPPanelController.instance.OrNull()?.BlockTouchUIContainer(enable: false);
            AlertController.ShowRefusal(error, title: "Oops".Translate().WithColon());
            return;
        }
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        // Only the home scene has these inventories and this counter to bring up to date.
        if (GameController.CurrentUIManager is MainSceneUIManager home)
        {
            home.UpdateInventories(refreshItems, refreshCrews, refreshRooms);
            home.UpdateHeadquartersCounterText();
        }
        // The card jumps up with a white flash, and the stamp lands on it.
        CellFramelContainer.MoveLocalTo(CellFramelContainer.LocalPosition + new Vector3(0, Lift, 0), StampTime)
            .Then(() => CellFramelContainer.MoveLocalTo(CellFramelContainer.LocalPosition - new Vector3(0, Lift, 0),
                StampTime));
        flash.Alpha = 1;
        flash.FadeTo(0, Turn);
        Throw(sparks);
        BPPanelController.instance.OrNull()?.StartBloomEffect();
        // Turns the stamp on if the reward now counts as claimed, so it comes before the stamp
        // shrinks from double size to its own.
        UpdateUI();
        CollectedUI.LocalScale = new Vector3(Stamp, Stamp, 1);
        CollectedUI.ScaleTo(Vector3.One, StampTime);
        // The jump takes 0.3 seconds, the flash 0.3 and the stamp 0.15, so all are over when the
        // panel takes control again after 0.7.
        Motion.After(this, EnableDelay, () => BPPanelController.instance.OrNull()?.EnableRewardPanelUI(Reward));
    }

    private void RushToNextTierRushClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The order matters: the pass comes first, then an unchanged price, then enough Vorazir
        // for it. A request is sent only when all three hold; a balance equal to the price is
        // enough.
        if (!SeasonManager.HasPass) GameController.CurrentUIManager?.OpenMenuPanel("BattlePass/BPPremiumRushPanel");
        // New points may have changed the price since it was shown. The player has to see the new one first.
        else if (SeasonManager.RushCost != rushCost) track.Refresh();
        else if (UserManager.Vorazir < rushCost)
            SharedManager.ShowInsufficientVorazirDialogue(rushCost.ToVorazirObject());
        else
        {
            // RushComplete takes back both locks, whether the purchase succeeded or not.
            rushTierButton.Interactable = false;
            BPPanelController.instance.OrNull()?.BlockTouchUIContainer(enable: true);
            SeasonManager.Instance.RushToNextTier(RushComplete);
        }
    }

    private void RushComplete(QVServerMessage? error)
    {
        // After a refusal the button stays, so the player can try again.
        rushTierButton.Interactable = true;
        BPPanelController.instance.OrNull()?.BlockTouchUIContainer(enable: false);
        if (error != null) AlertController.ShowRefusal(error);
        else
        {
            // This card is no longer the next one. The track carries on from here.
            rushTierButton.Object.Active = false;
            track.RushToNextTierCompletion();
        }
    }
}
