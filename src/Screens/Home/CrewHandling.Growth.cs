/*
 * Levels crew up for gas, merges two crew members for minerals, and hurries the merged one along
 * for vorazir. A merge is a chain of callbacks: AskToMerge checks and asks, the payment leads to
 * StartPrestigeMerge, the reply to MergedCharacterDownloaded, and the finished download to
 * MergedCharacterAssetsDownloaded, which changes the scene. The room passes between these steps in
 * HomeScene.selectedRoom, and the characters reach the next scene through static fields of
 * CrewMergeSceneController.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Levels crew up, and merges two into one.</summary>
public sealed partial class CrewHandling
{
    /// <summary>Raises a crew member to the next level for gas. Gas that is missing can be bought.</summary>
    public void UpgradeCharacter(CharacterEntity entity, Action? closeAction, Action? cancelAction)
    {
        var price = CrewPrices.LevelUp(entity.Character).ToGasObject();
        // Nothing reports that the player declines to buy what is missing, so this counts as cancelled until it is
        // bought.
        if (PaymentHelper.CurrencyLackAmount(price) > 0) cancelAction?.Invoke();
        // When gas was missing, cancelAction has run before this call, so a caller may see
        // closeAction after it once the gas is bought.
        PaymentHelper.Instance.AutoPayment(price, new(Object, payment =>
        {
            if (payment?.error is { } error)
            {
                AlertController.ShowRefusal(error);
                cancelAction?.Invoke();
            }
            else LevelUp(entity, closeAction);
        }), shouldMakePayment: false, ignoreServerCall: false);
    }

    /// <summary>Lets a dismissed crew member leave by beam.</summary>
    public void EjectCrew(CharacterEntity entity, bool playEjectSound)
    {
        if (playEjectSound) SoundManager.Instance.PlaySound("woosh.ogg");
        entity.RunTeleportAnimation(destroy: true, teleportTarget: null);
    }

    /// <summary>Shows a crew member that came back to the inventory, or has changed.</summary>
    public void RefreshCharacterInInventory(QVMainCharacter character)
    {
        // A crew member without a live card skips this step, and the inventories are refreshed
        // either way.
        if (Hud.dictCharacterInventory.GetValueOrDefault(character.CharacterId).OrNull() is { } card)
            card.Character = character;
        Hud.UpdateInventories(refreshCrews: true);
    }

    public void StartPrestigeMerge(int prestigeCost, QVServerMessage? error)
    {
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // The pattern matches only a room with exactly two of the player's crew. No room, one
        // member or three all lead into the branch below.
        if (HomeScene.selectedRoom.OrNull() is not
            {
                CanPrestigeCharacters: true,
                friendlyCharactersInRoom: [var first, var second]
            })
        {
            // One of the two may have left the room while the minerals were bought.
            MergedCharacterDownloaded(error: null, mergedCharacter: null, prestigeCost);
            return;
        }
        // Each field becomes null, without an exception, if the character is not a
        // QVMainCharacter.
        CrewMergeSceneController.mergingCharacter1 = first.Character as QVMainCharacter;
        CrewMergeSceneController.mergingCharacter2 = second.Character as QVMainCharacter;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        CharacterManager.Instance.PrestigeCharacters(prestigeCost, first.Character.CharacterId,
            second.Character.CharacterId, MergedCharacterDownloaded);
    }

    public void MergedCharacterDownloaded(QVServerMessage? error, QVMainCharacter? mergedCharacter, int prestigeCost)
    {
        // Done before the error is looked at, so that the wait panel doesn't stay behind a
        // refusal.
        AlertController.HideWaitPanel();
        // StartPrestigeMerge passes null for both when the room no longer fits, which is then
        // shown as the unknown error.
        if (error != null || mergedCharacter == null)
        {
            AlertController.ShowRefusal(error ?? new QVServerMessage(QVServerMessage.Unknown.Translate()));
            return;
        }
        // A set, so a file that the design and the animations share is listed once.
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, mergedCharacter.CharacterDesign);
        foreach (var key in (string[])["Character-combine-animation1", "characters-combine-animation2", "Fire2"])
            AssetDownloadHelper.ExtractFileIds(files, AnimationManager.Instance.GetAnimationByKey(key));
        AlertController.StartAssetDownload(files, endAction: _ => MergedCharacterAssetsDownloaded(mergedCharacter));
    }

    public void MergedCharacterAssetsDownloaded(QVMainCharacter mergedCharacter)
    {
        // GoToScene is given only a name, so the character has to be in this field before the
        // scene changes.
        CrewMergeSceneController.MergedQVCharacter = mergedCharacter;
        Home.GoToScene("CrewMergeScene");
    }

    private void AskToMerge(RoomEntity room)
    {
        if (room.MergeObstacle is { } obstacle)
        {
            AlertController.ShowAlert("Merge".Translate(), obstacle.Filled(CharacterManager.MAX_CHARACTER_LEVEL),
                isError: true);
            return;
        }
        // The first member found that can't leave stops the merge, and its name becomes the title
        // of the alert.
        if (room.friendlyCharactersInRoom.Find(static member => member.Character.LeavingObstacle != null)?.Character
            is { LeavingObstacle: { } reason } bound)
        {
            AlertController.ShowAlert(bound.ShownName, reason.Translate(), isError: true);
            return;
        }
        // Worked out once, so that the amount paid and the amount sent with the merge are the
        // same.
        var price = room.PrestigeCost.ToMineralObject();
        AlertController.ShowOptionPanel("Merge".Translate(),
            "These two will become somebody new of the next rarity, starting again at level 1. Do you want to merge them?".Translate(),
            yes =>
            {
                if (!yes) return;
                // StartPrestigeMerge takes the room from here when the payment answers, so it has
                // to be set first.
                HomeScene.selectedRoom = room;
                PaymentHelper.Instance.AutoPayment(price,
                    new(Object, payment => StartPrestigeMerge(price.quantity, payment?.error)),
                    shouldMakePayment: false, ignoreServerCall: false);
            });
    }

    /// <summary>
    /// Counts the seconds until the egg is available: with two minutes to go, RushPrice is given
    /// 120.
    /// </summary>
    private static QVResourceGroup HatchPrice(CharacterMainEntity egg) =>
        SharedManager.RushPrice((egg.Character.AvailableDate - SharedManager.CurrentTime()).TotalSeconds,
            Haste.Hatching).ToVorazirObject();

    private static void AskToHatch(CharacterMainEntity egg)
    {
        var price = HatchPrice(egg);
        if (UserManager.Vorazir < price.quantity)
        {
            SharedManager.ShowInsufficientVorazirDialogue(price);
            return;
        }
        AlertController.ShowOptionPanel("Finish".Translate(),
            "Finish the merge for {0} {1}?".Filled(price.Written, price.GetRewardName()), yes =>
            {
                // The egg may have vanished or become available while the question was open, and
                // then there is nothing to pay for.
                if (!yes || !egg.IsAlive() || egg.Character.IsAvailable) return;
                CharacterManager.Instance.SpeedUpMerge(egg.Character.CharacterId, AlertController.ReloadOnFailure);
                // Moved to now without waiting for the reply, so that UpdateUI draws the egg with
                // no time left. A refusal is left to ReloadOnFailure.
                egg.Character.AvailableDate = SharedManager.CurrentTime();
                egg.UpdateUI();
                Hud.Deselect(egg.Object);
            });
    }

    /// <summary>
    /// closeAction runs after a refusal as well as after a success.
    /// </summary>
    private static void LevelUp(CharacterEntity entity, Action? closeAction) =>
        CharacterManager.Instance.UpgradeCharacter(entity, error =>
        {
            if (error == null)
            {
                TutorialManager.StepComplete(TutorialStep.TapCharacterUpgradeButton);
                Hud.UpdateAllResourcePanels();
                // The effects need the crew member's figure aboard the ship, found by id. Without
                // one they are skipped, and the sound still plays.
                if (Ship?.GetCharacterEntityByCharacterId(entity.Character.CharacterId).OrNull() is { } figure)
                {
                    figure.UpdateUI();
                    figure.RunLevelUpEffect();
                    figure.PlayBounceAnimation();
                }
                SoundManager.Instance.PlaySound("RewardUnlock.ogg");
            }
            else AlertController.ShowRefusal(error);
            closeAction?.Invoke();
        });
}
