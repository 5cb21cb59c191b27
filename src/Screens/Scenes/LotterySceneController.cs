/*
 * Runs the scratch card scene from opening a card to leaving or using the next one. Open stores
 * the card and its prize in session properties, downloads the scene's files and loads the scene,
 * where OnStart reads both and has the boxes made. The return button first scratches everything
 * and later announces the prize or leaves. ScratchAnother uses a further card on the server, and
 * its answer goes back through Open, so each card gets a freshly loaded scene.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scratch card. The server has already decided what it hides.</summary>
public sealed partial class LotterySceneController
    : TempSingleton<LotterySceneController>, SceneControllerInterface, UIManagerInterface
{
    private const string Scene = nameof(GameSceneName.LotteryScene);
    private const float FadeTime = 0.5f;

    public SceneObject uiLayer = null!, lotteryPanel = null!, backgroundPanel = null!;
    public ScratchBoxGenerator[] scratchBoxes = null!;
    public Button returnButton = null!, scratchAgainButton = null!;
    public Label returnButtonText = null!, itemsRemainingText = null!;
    public Image itemsRemainingIcon = null!;

    /// <summary>The cards that are left.</summary>
    [PerSession] public static partial QVMainItem? LotteryQvItem { get; set; }

    /// <summary>Null for a blank.</summary>
    [PerSession] public static partial QVResourceGroup? lotteryRewardItem { get; set; }

    /// <summary>Opens a card that is already used.</summary>
    public static void Open(QVMainItem card, QVResourceGroup? prize)
    {
        // Both must be set before the scene loads, because OnStart and the boxes read them from
        // here.
        LotteryQvItem = card;
        lotteryRewardItem = prize;
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.ScratchyScene);
        AlertController.StartAssetDownload(files,
            endAction: static _ => GameController.CurrentSceneController?.LoadNextScene(Scene));
    }

    public SceneObject GetMenuPanel() => uiLayer;
    public SceneObject GetUICanvas() => uiLayer;
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) =>
        SharedManager.GoToSceneAsync(scene, message, operation: operation);

    public void HandleEscapeButtonPress()
    {
        // Escape acts as a press of the return button, so it does nothing while the boxes scratch
        // themselves and the button is off.
        if (returnButton is { Interactable: true, Object.ActiveInScene: true }) ScratchAndReturn();
    }

    /// <summary>The first press scratches what is left, and the next one leaves.</summary>
    public void ScratchAndReturn()
    {
        // Stays off while the boxes scratch themselves. CheckScratched turns it on again once
        // enough of them are revealed.
        returnButton.Interactable = false;
        if (!IsAllScratched())
        {
            foreach (var box in scratchBoxes.Where(static box => !box.revealed)) box.AutoScratch();
            return;
        }
        if (lotteryRewardItem is not { } prize)
        {
            ReturnToMainScene();
            return;
        }
        // The placeholders sit inside translated literals, so they survive the interpolation and
        // are filled by string.Format below: 0 is the ship's or user's name, 1 the amount and 2
        // the reward's name.
        var message = $"{"Congratulations {0}!".Translate()}\n{"You have won {1} {2}! Please check your Inbox in the Chat Menu to claim this reward.".Translate()}";
        AlertController.ShowAlert("Reward".Translate().Capitals(),
            string.Format(CultureInfo.InvariantCulture, message,
                Markup.Plain(ShipManager.Instance.PlayerShip?.ShipName is { Length: > 0 } name
                    ? name
                    : UserManager.Instance.user.ShownName),
                prize.Written, prize.GetRewardName()), closeAction: ReturnToMainScene);
        returnButton.Interactable = true;
        // With the prize cleared, another press takes the branch for a blank and leaves without a
        // second alert.
        lotteryRewardItem = null;
    }

    public void ScratchAnother()
    {
        if (LotteryQvItem is not { } card) return;
        // Turned off before the request goes out, so that a second press can't use another card
        // meanwhile.
        scratchAgainButton.Interactable = false;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.UseItem(card.ItemId, quantity: 1, targetId: 0,
            (rewards, error) => ScratchItemsReceived(rewards, error, card));
    }

    protected override void OnStart()
    {
        returnButtonText.Text = "Scratch All".Translate();
        scratchAgainButton.Interactable = false;
        CreateScratchBoxes();
        if (LotteryQvItem is { } card)
        {
            itemsRemainingIcon.SetImageSprite(card.ItemDesign?.ImageSprite);
            itemsRemainingText.Text = string.Create(CultureInfo.InvariantCulture, $"x{card.QuantityAvailable}");
        }
        foreach (var panel in (ReadOnlySpan<SceneObject>)[backgroundPanel, lotteryPanel])
            SharedManager.DoFadePanel(panel, 1, FadeTime, zeroAlpha: true);
    }

    private static void ScratchItemsReceived(List<QVResourceGroup>? rewards, QVServerMessage? error,
        QVMainItem usedItem)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        // Only the first reward counts. A missing or empty list gives null, which the scene shows
        // as a blank.
        Open(usedItem, rewards?.FirstOrDefault());
    }

    private void ReturnToMainScene()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HomeScene.noWarpAnimation = true;
        LoadNextScene(HomeScene.Name);
    }
}
