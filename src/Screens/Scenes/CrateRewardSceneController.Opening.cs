/*
 * Plays the opening once the player presses the button. OpenCrate clears the previews away and
 * either spins the reel or, if the animation is skipped, just waits; both ways lead to
 * SpinFinished, which gives the crate a last tremble and then calls Burst. Burst only uncovers
 * what PutInside has already placed in rewardItem, so the server's answer must be in before
 * OpenCrate runs.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reel spins, the crate shakes and bursts, and there it is.</summary>
public sealed partial class CrateRewardSceneController
{
    private const float Grown = 1.5f;

    private static readonly Vector2 Trembling = new(2, 2);

    private Tween? shake;
    private bool skipAnimation;

    public void OpenCrate()
    {
        // Read once and kept, so that a toggle switched during the opening can't make Burst fade
        // out a reel that was never shown.
        skipAnimation = SkipsAnimation;
        openCrateButton.Interactable = false;
        openCrateButton.Object.Active = false;
        Leave(explanationPanel);
        Leave(rewardCrateContentPanel);
        SoundManager.Instance.PlaySound("BoxOpen.ogg");
        rewardCratePunch.StopAnimation();
        var crate = rewardCrateIcon.Object;
        crate.ScaleTo(new Vector3(Grown, Grown, 1), seconds: 3, delay: 1);
        // The crate trembles until the reel stands still.
        shake = crate.Shake(Trembling, seconds: 100, delay: 1.25);
        if (skipAnimation)
        {
            SharedManager.DelayAction(SpinFinished, 1);
            return;
        }
        crateSlotMachine.Object.Active = true;
        crateSlotMachine.endAction = SpinFinished;
        crateSlotMachine.Open();
    }

    private static void Leave(OpacityGroup panel) => panel.FadeTo(0, 0.5).Then(() => panel.Object.Active = false);

    private void SpinFinished()
    {
        // The delay or the reel may call this after the scene has gone.
        if (!this.IsAlive()) return;
        shake?.Stop();
        // Ends the growth as well, which may still be pending or running when the reel was
        // skipped.
        Tweens.Current.StopFor(rewardCrateIcon.Object);
        rewardCrateIcon.Object.Shake(Trembling, 0.5, delay: 0.5).Then(Burst);
    }

    private void Burst()
    {
        SoundManager.Instance.PlaySound("Shine.ogg");
        SoundManager.Instance.PlaySound("RewardCollect.ogg");
        rewardCrateIcon.Object.Active = false;
        rewardItemNameText.Object.Active = true;
        lightShow.Active = true;
        rewardItem.FadeTo(1, 0.5);
        rewardItem.Object.ScaleTo(new Vector3(Grown, Grown, 1), 1, delay: 0.5);

        // A missing crate counts as 0, and at 0 the button for another one stays disabled.
        var left = selectedItemCrate?.Quantity ?? 0;
        selectedItemCrateRemaining.Text = "x{0} left".Filled(left);
        reOpenboxButton.Interactable = left > 0;
        if (!skipAnimation)
            crateSlotMachine.Object.GetOrAdd<OpacityGroup>().FadeTo(0, 0.5, delay: 0.5)
                .Then(() => crateSlotMachine.Object.Active = false);
        buttonsPanel.Object.Active = true;
        buttonsPanel.Interactable = true;
        buttonsPanel.FadeTo(1, 0.5, delay: 0.5);
    }
}
