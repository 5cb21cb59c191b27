using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class BPCardCellViewController
{
    private const float Bump = 1.05f, Lift = 10, Stamp = 2;
    private const double BumpTime = 0.08, Turn = 0.3, StampTime = 0.15, AfterTaking = 0.7;

    /// <summary>The card turns and shows its new side.</summary>
    public void PlayUnlockAnimation()
    {
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        CellFramelContainer.ScaleTo(new Vector3(0, 1, 1), Turn).With(Ease.QuadIn).Then(() =>
        {
            SoundManager.Instance.PlaySound("RewardUnlock.ogg");
            UpdateUI();
            CellFramelContainer.ScaleTo(Vector3.One, Turn).With(Ease.QuadOut);
        });
    }

    private void CellClicked()
    {
        CellFramelContainer.ScaleTo(new Vector3(Bump, Bump, 1), BumpTime).Then(() => CellFramelContainer.ScaleTo(Vector3.One, BumpTime));
        if (Reward.IsCollectable && BPPanelController.instance.IsAlive()) CollectReward();
        // The season has ended while its pass was open.
        else if (ReadyFrame.Active) AlertController.ShowAlert("Season".Translate(), RewardManager.EndObstacle.Translate());
        else BPCardUI.ShowRewardInfo(Reward, canPurchasePremium: true);
    }

    private void CollectReward()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        BPPanelController.instance!.BlockTouchUIContainer(true);
        RewardManager.Instance.PurchaseRewardDesign(Reward, RewardCollectionComplete);
    }

    private void RewardCollectionComplete(QVServerMessage? error, bool refreshItems, bool refreshCrews, bool refreshRooms)
    {
        if (error != null)
        {
            BPPanelController.instance.OrNone()?.BlockTouchUIContainer(false);
            AlertController.ShowRefusal(error);
            return;
        }
        SoundManager.Instance.PlaySound("RewardReveal.ogg");
        if (GameController.CurrentUIManager is MainSceneUIManager home)
        {
            home.UpdateInventories(refreshItems, refreshCrews, refreshRooms, true);
            home.UpdateHeadquartersCounterText();
        }
        // Up, a white flash, and the stamp lands.
        CellFramelContainer.MoveLocalTo(CellFramelContainer.LocalPosition + new Vector3(0, Lift, 0), StampTime).Then(() => CellFramelContainer.MoveLocalTo(CellFramelContainer.LocalPosition - new Vector3(0, Lift, 0), StampTime));
        flash.Alpha = 1;
        flash.FadeTo(0, Turn);
        UpdateUI();
        CollectedUI.LocalScale = new Vector3(Stamp, Stamp, 1);
        CollectedUI.ScaleTo(Vector3.One, StampTime);
        Motion.After(this, AfterTaking, () => BPPanelController.instance.OrNone()?.EnableRewardPanelUI(Reward));
    }

    private void RushToNextTierRushClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var cost = SeasonManager.RushCost;
        if (!HasPass) GameController.CurrentUIManager?.OpenMenuPanel("BattlePass/BPPremiumRushPanel");
        else if (UserManager.Vorazir < cost) SharedManager.ShowInsufficientVorazirDialogue(cost.ToVorazirObject());
        else
        {
            rushTierButton.Interactable = false;
            BPPanelController.instance.OrNone()?.BlockTouchUIContainer(true);
            SeasonManager.Instance.RushToNextTier(RushComplete);
        }
    }

    private void RushComplete(QVServerMessage? error)
    {
        rushTierButton.Interactable = true;
        BPPanelController.instance.OrNone()?.BlockTouchUIContainer(false);
        if (error != null) AlertController.ShowRefusal(error);
        else
        {
            rushTierButton.Object.Active = false;
            track.RushToNextTierCompletion();
        }
    }
}
