using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The draw, the burst, and the next crate.</summary>
public sealed partial class CrateRewardSceneController
{
    private const float LargePicture = 40;
    private static readonly Vector3 Grown = new(1.5f, 1.5f, 1);

    public Image rewardCrateIcon = null!;
    public OpacityGroup slotWindow = null!;
    public SlotReel crateSlotMachine = null!;
    public Template crateSlotMachineItemPref = null!;

    /// <summary>Turning rays and glints behind the prize.</summary>
    public SceneObject lightShow = null!;
    public Image rays = null!;
    public SceneObject rewardItem = null!;

    /// <summary>Crew stands on the turntable.</summary>
    public SceneObject rewardCrew = null!;
    public Label rewardItemNameText = null!;
    public OpacityGroup buttonsPanel = null!;
    public Button reOpenboxButton = null!;
    public Image selectedItemCrateIcon = null!;
    public Label selectedItemCrateRemaining = null!;

    public void OpenCrate()
    {
        SoundManager.Instance.PlaySound("BoxOpen.ogg");
        openCrateButton.Interactable = false;
        openCrateButton.Object.Active = false;
        rewardCratePanel.FadeTo(0, 0.5).Then(() => rewardCratePanel.Object.Active = false);
        rewardCrateIcon.Object.ScaleTo(Grown, 3, 1);
        rewardCrateIcon.Object.Shake(new(2, 2), 100, 1.25);
        if (IsSkipping)
        {
            Motion.After(this, 1, SpinFinished);
            return;
        }
        slotWindow.Object.Active = true;
        slotWindow.Alpha = 0;
        slotWindow.FadeTo(1, 0.5);
        var index = returnedReward is { } won ? Content.FindIndex(entry => entry.resourceId == won.resourceId && entry.resourceType == won.resourceType) : 0;
        crateSlotMachine.Spin(Math.Max(0, index), Content.Count, SpinFinished);
    }

    private void SpinFinished()
    {
        Motion.After(this, 0.5, () => rewardCrateIcon.Object.Shake(new(2, 2), 0.5).Then(Burst));
    }

    private void Burst()
    {
        SoundManager.Instance.PlaySound("Shine.ogg");
        rewardCrateIcon.Object.Active = false;
        lightShow.Active = true;
        if (returnedReward is { } won)
        {
            var isCrew = won.resourceType == CurrencyType.Character;
            var prize = RewardFigure.Make(won, isCrew ? rewardCrew : rewardItem);
            if (prize.Height < LargePicture) rewardItem.ScaleTo(Grown, 1, 0.5);
            rewardItemNameText.Text = string.Create(CultureInfo.InvariantCulture, $"{won.GetRewardName()} x{won.quantity}");
            rewardItemNameText.Color = won.GetRarityColor();
            rays.Color = won.GetRarityColor() with { A = 0.5f };
        }
        SoundManager.Instance.PlaySound("RewardCollect.ogg");

        var left = selectedItemCrate?.Quantity ?? 0;
        selectedItemCrateIcon.SetImageSprite(selectedItemCrate?.ItemDesign?.LogoSprite);
        selectedItemCrateRemaining.Text = string.Format(CultureInfo.InvariantCulture, "x{0} left".Translate(), left);
        reOpenboxButton.Interactable = left > 0;
        if (slotWindow.Object.Active) slotWindow.FadeTo(0, 0.5, 0.5).Then(() => slotWindow.Object.Active = false);
        buttonsPanel.Object.Active = true;
        buttonsPanel.Alpha = 0;
        buttonsPanel.FadeTo(1, 0.5, 0.5);
    }

    /// <summary>Warns who would waste the promise of a wish.</summary>
    private void OnReOpenClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItemCrate is { ItemDesign: { CanWishlist: true } design, Wishlist: { WishlistString: "" } wish } && design.GuaranteedMinDrawCount - wish.UseCount < 2)
        {
            AlertController.ShowOptionPanel("Wishlist Not Applied".Translate(), "You have not set a Wishlist for this draw! Are you sure you want to proceed? You will not receive a guaranteed draw of your choice.".Translate(), yes =>
            {
                if (yes) OpenNext();
            });
        }
        else OpenNext();
    }

    /// <summary>The scene starts over, and takes the next one.</summary>
    private void OpenNext()
    {
        returnButton.Interactable = reOpenboxButton.Interactable = false;
        LoadNextScene(nameof(GameSceneName.CrateRewardScene));
    }

    private void Return()
    {
        selectedItemCrate = null;
        MessageManager.BlockInboxAlertMessages = false;
        ReturnToMainScene();
    }
}
