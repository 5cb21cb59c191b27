/*
 * Handles the server's answers for used items: it reports errors, refreshes what is shown, tells
 * the player the outcome and closes the panel. Most handlers first call ReportFailure and stop if
 * it returns true. Pack rewards go through MergeResourceGroupsByTypeAndDesign before they are
 * shown, and the plain activations share Activated. Scratch items, reward crates and crew draws
 * instead lead on to controllers of their own.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What follows when the server has used an item that needs no target. The reply's records are in by then.
/// </summary>
public sealed partial class ItemActivation
{
    /// <summary>How many numbers the server has for warnings, beginning with the plain one.</summary>
    private const int CodesPerKind = 100;

    /// <summary>Packs, vouchers and everything that is opened.</summary>
    public void RewardsReceived(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        // A warning is reported without a reload; any other error asks for one.
        if (ReportFailure(error, reloads: error != null && !IsWarning(error))) return;
        // Pieces with different bonuses are listed separately, since the player receives them as
        // different things.
        var rewards = MergeResourceGroupsByTypeAndDesign(returnedResourceGroups, mergeRegardlessOfEnhancement: false);
        foreach (var reward in rewards)
        {
            if (reward.resourceType == CurrencyType.Item)
                AnalyticsHelper.LogEvent("item_gained",
                    ("item_design_id", reward.resourceId.ToString(CultureInfo.InvariantCulture)),
                    ("amount", reward.quantity));
        }
        // An empty or null reward list shows no alert, but the inventories and the used item are
        // still refreshed.
        if (rewards.Count > 0)
            AlertController.ShowRewardsAlert("Rewards".Translate(),
                "You have received the following rewards:".Translate(), rewards);
        // Only inventories that gained something are asked to refresh.
        Hud()?.UpdateInventories(refreshItems: Has(CurrencyType.Item), refreshCrews: Has(CurrencyType.Character),
            refreshRooms: Has(CurrencyType.Room));
        // Takes the item that was sent, as the selection may have changed while the answer was on
        // its way.
        Refresh(usedItem);
        CloseIfOpen();

        bool Has(CurrencyType type) => rewards.Exists(reward => reward.resourceType == type);
    }

    public void RearmCompleted(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        if (ReportFailure(error, reloads: true)) return;
        // The panel closes through the alert's closeAction, whereas RewardsReceived closes it
        // directly.
        AlertController.ShowAlert("Rearm Complete".Translate(),
            "You have successfully completed rearming of all ammo!".Translate(), closeAction: CloseIfOpen);
        IHomeScene.Current?.playerShipEntity.OrNull()?.UpdateShipRooms();
        Hud()?.UpdateInventories(refreshItems: true);
        Hud()?.CheckRearm();
    }

    /// <summary>The player isn't told of a refusal, only of a lost answer, after which the game restarts.</summary>
    public void SpeedUpResearchItemUsed(QVResearch? research, QVServerMessage? error, QVMainItem usedItem)
    {
        // This handler doesn't go through ReportFailure, so it has to hide the wait panel itself,
        // and does so before any return.
        AlertController.HideWaitPanel();
        if (error is { HasNoAnswer: true }) AlertController.ShowRefusal(error);
        if (error != null) return;
        Refresh(usedItem);
        var name = research?.ResearchDesign?.ResearchName;
        // Time left means the research was only shortened, and the message names the item's
        // EnhancementValue as the time. Zero, or no research at all, fails the comparison and
        // gives the message for a completed one.
        AlertController.ShowAlert("Research Rushed".Translate(), research?.ResearchTimeRemaining > 0
            ? "You have successfully sped up the research of {0} by {1}!".Filled(name,
                TimeText(usedItem.ItemDesign?.EnhancementValue ?? 0))
            : "You have successfully instantly completed the research of {0}!".Filled(name), closeAction: CloseIfOpen);
    }

    public void SituationItemUsed(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        if (ReportFailure(error, reloads: true)) return;
        Refresh(usedItem);
        AlertController.ShowAlert("Situation Created".Translate(),
            "The {0} Situation event has been successfully created!".Filled(
                usedItem.ItemDesign?.SituationDesign?.SituationName),
            closeAction: CloseIfOpen);
    }

    public void ReviveCompleted(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        if (ReportFailure(error, reloads: true)) return;
        Refresh(usedItem);
        AlertController.ShowAlert("Ship Repairs".Translate(),
            "Your ship has been successfully restored to full hp!".Translate(), closeAction: CloseIfOpen);
    }

    public void ImmunityActivated(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        if (ReportFailure(error, reloads: true)) return;
        // The timer is started only after a successful answer. No alert follows; the closing panel
        // is the only sign here.
        Hud()?.StartScheduleImmunityTimer();
        Refresh(usedItem);
        CloseIfOpen();
    }

    public void ScratchItemsReceived(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem)
    {
        if (ReportFailure(error, reloads: true)) return;
        // Only the first reward group is passed on, or null if there is none.
        LotterySceneController.Open(usedItem, returnedResourceGroups?.FirstOrDefault());
    }

    public void ActivateSkinComplete(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem) =>
            Activated(error, usedItem, "Skin Set Unlocked",
                "You have successfully unlocked this skin set!".Translate());

    public void GenericActivateItemComplete(List<QVResourceGroup>? returnedResourceGroups, QVServerMessage? error,
        QVMainItem usedItem) =>
        Activated(error, usedItem, "Activation Success", "You have successfully activated the {0}!".Filled(
            $"<color=lime>{usedItem.ItemDesign?.ItemDesignName}</color>"));

    public void CrewDrawItemComplete(QVServerMessage? error, QVMainCharacter? returnedCharacter, QVMainItem usedItem)
    {
        // ReportMissing has to come before the item's design is read below, which is done without
        // a null check.
        if (ReportFailure(error) || ReportMissing(usedItem)) return;
        // The item's ModuleArgument is the id of the draw design. An unknown id, or a member
        // without a design, ends in ShowMissing.
        if (CharacterManager.GetDrawDesignById(usedItem.ItemDesign!.ModuleArgument) is not { } draw
            || returnedCharacter is not { CharacterDesign: { } design })
        {
            ShowMissing();
            return;
        }
        // Set before the download starts, so it is in place when CrewDownloaded is called at the
        // end.
        CrewDisplaySceneController.currentDrawDesign = draw;
        // A set, so a file that the design uses several times is listed once.
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, design);
        AlertController.StartAssetDownload(files, endAction: _ => Hud()?.CrewDownloaded(returnedCharacter, usedItem));
    }

    /// <summary>The crate scene asks the server itself.</summary>
    public static void ActivateRewardCrate(QVItem crateItem)
    {
        MessageManager.BlockInboxAlertMessages = true;
        // The crate is handed over in a static field, which must be filled before the scene is
        // loaded.
        CrateRewardSceneController.selectedItemCrate = crateItem;
        GameController.CurrentSceneController?.LoadNextScene(nameof(GameSceneName.CrateRewardScene));
    }

    /// <summary>Rewards of one kind become one entry.</summary>
    /// <param name="mergeRegardlessOfEnhancement">Off: pieces with different bonuses stay apart.</param>
    public static List<QVResourceGroup> MergeResourceGroupsByTypeAndDesign(List<QVResourceGroup>? source,
        bool mergeRegardlessOfEnhancement)
    {
        // Entries keep the order in which their kind first appears. Three of item 12 with a bonus
        // and two without stay two entries; with mergeRegardlessOfEnhancement they become one of
        // five without a bonus.
        var merged = new List<QVResourceGroup>();
        foreach (var entry in source ?? [])
        {
            var same = merged.Find(other => other.resourceType == entry.resourceType
                && other.resourceId == entry.resourceId
                && (mergeRegardlessOfEnhancement || AreEnhancedAlike(other, entry)));
            if (same == null)
            {
                // Adds a new object, so that the sums below don't change the quantities in source.
                merged.Add(new QVResourceGroup(entry));
                continue;
            }
            same.quantity += entry.quantity;
            // Reached only with mergeRegardlessOfEnhancement, since otherwise a match is already
            // alike. One bonus can't stand for mixed pieces, so it is cleared.
            if (!AreEnhancedAlike(same, entry))
            {
                same.enhancementString = "";
                same.enhancementValue = 0;
            }
            // Rebuilt last, because the quantity and the bonus have changed since the text was
            // made.
            same.rewardString = same.ConvertCurrencyTypeToStringFormat();
        }
        return merged;
    }

    /// <summary>
    /// Both the kind and the value must match exactly; a null string and an empty one count as
    /// different.
    /// </summary>
    private static bool AreEnhancedAlike(QVResourceGroup one, QVResourceGroup other) =>
        one.enhancementString == other.enhancementString && one.enhancementValue == other.enhancementValue;

    /// <summary>
    /// The upper end is excluded: Warning + 99 is still a warning, Warning + 100 isn't.
    /// </summary>
    private static bool IsWarning(QVServerMessage error) =>
        (int)error.ErrorCode is >= (int)ErrorCode.Warning and < (int)ErrorCode.Warning + CodesPerKind;

    /// <summary>
    /// Translates the title itself, while the message must arrive translated, because callers may
    /// have filled in names.
    /// </summary>
    private void Activated(QVServerMessage? error, QVMainItem usedItem, string title, string message)
    {
        if (ReportFailure(error) || ReportMissing(usedItem)) return;
        Refresh(usedItem);
        AlertController.ShowAlert(title.Translate(), message, closeAction: CloseIfOpen);
    }
}
