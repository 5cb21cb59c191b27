using System.Collections.Frozen;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Using the item on its target, and what follows.</summary>
public sealed partial class UseItemSection
{
    /// <summary>Titles and messages after a use that trains no crew.</summary>
    private static readonly FrozenDictionary<ItemSubType, (string Title, string Message)> CrewNews =
        new Dictionary<ItemSubType, (string, string)>
        {
            [ItemSubType.ResetTraining] = ("Training", "{0}'s training stats have been successfully reset!"),
            [ItemSubType.ReducePrestige] = ("Prestige", "{0}'s prestige merge successfully sped up!"),
            [ItemSubType.ReduceFatigue] = ("Fatigue", "{0}'s fatigue level has been successfully restored!"),
            [ItemSubType.SpecialCRISPR] = ("CRISPR", "{0}'s CRISPR tier has successfully increased!"),
        }.ToFrozenDictionary();

    public void UseItem()
    {
        if (selectedItem is not { ItemDesign: { } design } item || CurrentUseItemTargetIndex >= TargetCount) return;
        switch (design.ItemSubType)
        {
            case ItemSubType.BlueprintRoom: OpenStyles(validUseItemRooms[CurrentUseItemTargetIndex]); break;
            case ItemSubType.SpeedUpConstruction:
                var room = validUseItemRooms[CurrentUseItemTargetIndex];
                Use((_, error, used) => UseItemCompleteGeneric(room, error, used), targetId: room.RoomId);
                break;
            case ItemSubType.RerollBonusStats:
                var (gear, panel) = (validUseItemTargetItems[CurrentUseItemTargetIndex], Panel);
                Use((rewards, error, used) => panel.UseRerollItemComplete(rewards, error, gear, used),
                    targetId: gear.ItemId);
                break;
            default:
                if (selectedUseItemCharacterEntity.OrNull() is not { } figure) return;
                if (design.ItemSubType != ItemSubType.ResetTraining) UseOn(figure, item);
                else AlertController.ShowOptionPanel(design.ItemDesignName,
                    "Wipe out all of {0}'s training?".Filled($"<color=yellow>{figure.Character.ShownName}</color>"),
                    yes =>
                    {
                        if (yes && this.IsAlive() && figure.IsAlive()) UseOn(figure, item);
                    });
                break;
        }
    }

    private void UseOn(CharacterUIEntity figure, QVMainItem item)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ItemManager.Instance.ConsumeItem(item.ItemId, figure.Character.CharacterId, currentUseQuantity,
            (error, member) => UseItemComplete(error, member, item, figure));
    }

    /// <summary>
    /// Says how much sooner the room will be ready. The panel stays with the room until then; after that it offers
    /// others, while there is an item and a room.
    /// </summary>
    public void UseItemCompleteGeneric(QVRoom room, QVServerMessage? error, QVMainItem usedItem)
    {
        if (ReportFailure(error) || ReportMissing(usedItem)) return;
        Refresh(usedItem);
        var design = usedItem.ItemDesign!;
        var message = IsBeingBuilt(room)
            ? "You have successfully sped up construction of {0} by {1}!".Filled(room.RoomName,
                TimeText(design.EnhancementValue))
            : "You have successfully instantly completed the construction of {0}!".Filled(room.RoomName);
        AlertController.ShowAlert(design.ItemDesignName, message, closeAction: GoOn);

        void GoOn()
        {
            if (!this.IsAlive()) return;
            if (IsBeingBuilt(room)) UpdateUseItemPanel();
            else if (usedItem.QuantityAvailable < 1 || Ship?.Rooms.Any(IsBeingBuilt) != true) Panel.CloseMenu();
            else ShowUseItemPanel();
        }
    }

    /// <summary>
    /// Counts a construction that ends within 3 seconds as finished: the server's clock may be a moment
    /// ahead of the game's.
    /// </summary>
    private static bool IsBeingBuilt(QVRoom room) => room.ConstructionTimeRemaining > 3;

    public void UseItemComplete(QVServerMessage? error, QVCharacter? trainedQVCharacter, QVMainItem usedItem,
        CharacterUIEntity updatedCharacterEntity)
    {
        if (ReportFailure(error) || ReportMissing(usedItem) || trainedQVCharacter == null) return;
        if (CrewNews.TryGetValue(usedItem.ItemDesign!.ItemSubType, out var news))
        {
            if (updatedCharacterEntity.IsAlive()) updatedCharacterEntity.Character.MapItemData(trainedQVCharacter);
            var aboard = UpdateOriginalCharacter(trainedQVCharacter);
            if (usedItem.ItemDesign.ItemSubType == ItemSubType.ReducePrestige)
                RestartEgg(updatedCharacterEntity, aboard);
            AlertController.ShowAlert(news.Title.Translate(),
                news.Message.Filled($"<color=yellow>{trainedQVCharacter.ShownName}</color>"));
            // The panel stays open while a crew member is left who can use the item. One who has hatched
            // or is rested can't.
            if (usedItem.QuantityAvailable < 1 || !CrewFor(usedItem).Any()) CloseIfOpen();
            else if (this.IsAlive()) RefreshValidUseItemCharacters();
        }
        else
        {
            TrainingItemUsed(trainedQVCharacter, usedItem, FigureOf(trainedQVCharacter) ?? updatedCharacterEntity);
        }
        Refresh(usedItem);
        updatedCharacterEntity.OrNull()?.UpdateUI();
        FigureOf(trainedQVCharacter)?.ShowDialogWithMessage(CharacterEntity.GetHappyResponse());
    }

    /// <summary>The crew member's figure on the ship takes the new values, too.</summary>
    public static CharacterEntity? UpdateOriginalCharacter(QVCharacter selectedQVCharacter)
    {
        if (FigureOf(selectedQVCharacter) is not { } figure) return null;
        figure.Character.MapItemData(selectedQVCharacter);
        figure.UpdateUI();
        return figure;
    }

    /// <summary>The player has seen the results and may go on.</summary>
    public void TrainingItemComplete(QVCharacter trainedQVCharacter, QVMainItem usedItem)
    {
        if (!this.IsAlive()) return;
        if (usedItem.ItemDesign?.IsXPBook != true
                && trainedQVCharacter.TrainingUsed >= trainedQVCharacter.TotalTrainingCapacity)
            Panel.HandleClose();
        else RefreshValidUseItemTargets();
    }

    /// <summary>Only cards restart their countdown here: figures in the ship's rooms do so themselves.</summary>
    private static void RestartEgg(params ReadOnlySpan<CharacterEntity?> figures)
    {
        foreach (var figure in figures)
        {
            if (figure.OrNull() is CharacterUIEntity card) card.StartMergeTimer();
        }
    }

    private static CharacterEntity? FigureOf(QVCharacter member) =>
        IHomeScene.Current?.playerShipEntity.OrNull()
            ?.characterEntities.Find(aboard => aboard.Character.CharacterId == member.CharacterId);

    /// <summary>
    /// The results are mapped onto the figure's record once they are shown: until then it shows the old values.
    /// </summary>
    private void TrainingItemUsed(QVCharacter member, QVMainItem usedItem, CharacterEntity figure)
    {
        var isLast = usedItem.QuantityAvailable < 1;
        if (isLast) CloseIfOpen();
        TrainingResultsMenuPanel.rushed = false;
        TrainingResultsMenuPanel.canceled = false;
        TrainingResultsMenuPanel.selectedCharacterEntity = figure;
        TrainingResultsMenuPanel.trainingDesign = usedItem.ItemDesign?.TrainingDesign;
        TrainingResultsMenuPanel.OpenMenuWithResults(member,
            xpOverride: usedItem.ItemDesign is { IsXPBook: true, ModuleArgument: > 0 },
            isLast ? null : () => TrainingItemComplete(member, usedItem));
    }

    /// <summary>The room's own menu applies its styles.</summary>
    private void OpenStyles(QVRoom room)
    {
        Panel.HandleClose();
        if (IHomeScene.Current?.playerShipEntity.OrNull()?.GetRoomEntityOnShipByID(room.RoomId) is not { } entity
            || MenuPanelController.CreateMenuPanel("RoomMenuPanel",
                    GameController.CurrentSceneController?.GetMenuPanel())?.Get<RoomMenuPanel>() is not { } menu)
            return;
        menu.Object.Active = true;
        menu.selectedRoomEntity = entity;
        menu.ShowMenu();
        // A room without skins has its styles among the upgrades, as other designs.
        if (menu.skinsButton.Active) menu.OpenSkinsPanel();
        else menu.UpgradeRoom();
    }
}
