using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What players get elsewhere than on their ship.</summary>
internal static partial class PlayerSteps
{
    private static readonly Step[] account =
    [
        new(static done => Users.SetGenderType(Answer(done), GenderType.Female)),
        new(static done => Users.SetRaceType(Answer(done), RaceType.Black)),
        new(static done => Users.SetUserStatusState(UserStatus.SkippedTutorial, true, done)),
        new(static () => Users.UpdateTutorialTipStatus(Users.user.TipStatus = 5)),
        new(static done => Users.SetCreatorCode("ILSE", (failure, _) => done(failure))),
        new(static done => Users.CollectDailyLegendaryRewards(done)),
        new(static done => Users.OptOutLegendaryLeague(done)),
        new(static () => Users.UpdateTutorialStep(Users.user.TutorialStatus = (int)TutorialStep.EndPhase)),
        new(static done => Users.AddFriend(Stranger, done)),
        new(static () => Users.CancelFriend(Stranger)),
        new(static () => Users.BlockUser(Stranger, 0, "Somebody")),
        new(static () => Users.UnBlockUser(Stranger)),
        new(static () => Users.RemoveFriend(Friend)),
    ];

    private static readonly Step[] learning =
    [
        new(static done => Research.StartResearch(Project, Now, (failure, _) => done(failure))),
        new(static done => Research.CancelResearch(Running.ResearchId, done)),
        new(static done => Research.StartResearch(Project, Now, (failure, _) => done(failure))),
        new(static done => Users.RushRoomBoostGaugeConstruction(Heard(done))),
        new(static done => Research.RushResearchBoostGauge(Running, Heard(done))),
        new(static done => Research.StartResearch(Project, Now, (failure, _) => done(failure))),
        new(static done => Research.RushResearch(Running, Heard(done))),
        new(static () => Crew.MoveCharacterToRoom(Member("Ras").CharacterId,
            Member("Ras").RoomId = Room(RoomType.Training).RoomId, null)),
        new(static done => Gym.AddTraining(Exercise, Member("Ras").CharacterId, $"{Now:s}", (_, said) => done(said))),
        new(static () => Gym.RushTraining(Member("Ras").CharacterId, $"{Now:s}", null)),
        new(static done => Gym.AddTraining(Exercise, Member("Ras").CharacterId, $"{Now:s}", (_, said) => done(said))),
        new(static () => Gym.CancelTraining(Member("Ras").CharacterId, null)),
    ];

    private static readonly Step[] rewards =
    [
        new(static done => Tasks.CollectTask(TaskManager.GetAllTasks().First(static task => task.IsCollectable)
            .TaskDesignId, new(Items.Object, (words, isDone, _, _) => Answer(done)(words, isDone)))),
        new(static done => Tasks.RefreshDailyTask(OpenTask.TaskId, Heard(done))),
        new(static done => AchievementManager.Instance.CollectAchievements(Earned, done)),
        new(static done => RewardManager.Instance.PurchaseRewardDesign(
            RewardManager.GetCurrentCollectableRewardDesignsForActiveSeason()[0], (failure, _, _, _) => done(failure))),
        new(static () => Letters.ProcessClaim(Letters.inboxMessageDict.Values.First(static letter => letter.IsReward),
            static () => { }, static () => { })),
        new(static () => WearBadge()),
        new(static done => ChallengeManager.Instance.CollectChallengeReward(Users.user.ChallengeDesignId,
            (failure, _) => done(failure))),
    ];

    private static readonly Step[] shop =
    [
        new(static done => Users.CollectDailyReward(DailyRewardStatus.Box, Today.DailyRewardArgument,
            answer => done(answer.hasError ? answer : null))),
        new(static done => Users.PurchaseCatalog(Today.LimitedCatalogArgument, Today.LimitedCatalogPrice, false,
            Bought(done))),
        new(static done => Users.BuyItemWithVorazir(60, 2, Bought(done), null)),
        new(static done => Users.BuyItemsWithVorazir(60, 1, 61, 1, Bought(done), null)),
        new(static done => Users.VIPBoost((failure, _) => done(failure))),
        new(static done => Users.AddVIPAdRewards(new(RewardVideoIntention.Vorazir, 0), done)),
        new(static () => TakeCoin()),
        new(static done => Users.PurchaseSkin(1, done)),
        new(static done => Users.SetAmmoSkins(Room(RoomType.Missile).RoomId, 1, done)),
        new(static done => Users.SetSkin(SkinType.MissileSkin, Ship.QVMainItems.First(static item => item.SkinId > 0)
            .ItemId, 0, 0, done)),
        new(static done => Users.PurchasePromotion(PromotionManager.Instance.GetAllValidPromotions()
            .First(static offer => offer.CostItems?.Count > 0).PromotionDesignId, done)),
        new(static done => Sales.SellItem(Item("Circuit").ItemId, 1, CurrencyType.Vorazir, 5, done)),
    ];

    private static readonly Step[] galaxy =
    [
        new(static done => Galaxy.CollectMarker(Marker(MarkerType.Mining), (_, failure) => done(failure))),
        new(static done => Buy(Galaxy.galaxyMap.GetMarkerById(Marker(MarkerType.MerchantShip))!, done)),
        new(static done => Galaxy.GoToSystem(Neighbor, done)),
        new(static done => Galaxy.SpeedUpTravelling(done)),
    ];

    private static readonly Step[] fleet =
    [
        new(static done => Fleet.ExtendDonatedCharacterDuration(Ship.Characters.First(static member =>
            member.IsOwnCrewDonatedToFleet).CharacterId, (failure, _) => done(failure))),
        new(static done => Letters.CollectGiftRewardFromFleet(Letters.allianceMessageDict.Values
            .First(static line => line.ActivityArgument == "item:60x9").MessageId, (failure, _) => done(failure))),
        new(static done => Fleet.DonateVorazirToAlliance(7, done)),
        new(static done => Fleet.DonateItemsToAlliance(Item("Scrap Alloy").ItemId, 2, done)),
        new(static done => Fleet.DonateCharacter(Lent().CharacterId, done)),
        new(static done => Fleet.DownloadAllianceDonatedCharacters((_, crew) => Fleet.BorrowCharacter(
            crew.First(static member => member.OwnerShipId != Ship.ShipId).CharacterId,
            (failure, _) => done(failure)), Users.user.AllianceId, 0, 9)),
    ];

    private static ResearchManager Research => ResearchManager.Instance;
    private static TrainingManager Gym => TrainingManager.Instance;
    private static TaskManager Tasks => TaskManager.Instance;
    private static GalaxyManager Galaxy => GalaxyManager.Instance;
    private static AllianceManager Fleet => AllianceManager.Instance;
    private static MessageManager Letters => MessageManager.Instance;
    private static LiveOps Today => SettingsManager.Instance.liveOps;
    private static DateTime Now => SharedManager.CurrentTime();

    private static void TakeCoin()
    {
        Users.AddVoraZir(1);
        Users.user.Credits++;
    }

    private static void Buy(QVSystemMarker trader, Action<QVServerMessage?> done)
    {
        var offer = TraderOffer.Of(trader)[0];
        Galaxy.PurchaseFromMarker(trader.StarSystemMarkerId, offer.Index, offer.Reward.rewardString, false,
            (failure, _) => done(failure));
    }

    private static void WearBadge()
    {
        var badge = Designs.All<QVAchievement>().First(static record => record is
        {
            Collected: true,
            AchievementDesign.SpriteId: not 0
        });
        Users.user.IconSpriteId = badge.AchievementDesign!.SpriteId;
        Users.UseAchievementIcon(badge.AchievementId);
    }

    /// <summary>Crew lent to the fleet wait in its office.</summary>
    private static QVCharacter Lent()
    {
        Member("Ke").RoomId = Room(RoomType.Council).RoomId;
        return Member("Ke");
    }

    private static int Neighbor => DesignTables.StarSystemLinks.All
        .First(static link => link.FromStarSystemId == Ship.DestinationStarSystemId).ToStarSystemId;

    private static int Friend =>
        Users.userFriends.First(static friend => friend.FriendType == FriendType.Friend).FriendUserId;
    private static int Stranger => Friend + 1;

    private static int Project => DesignTables.ResearchDesigns.All
        .First(static design => ResearchManager.AvailableForResearch(design, 3)).ResearchDesignId;
    private static QVResearch Running => ResearchManager.GetFirstUncompletedResearch()!;
    private static int Exercise =>
        TrainingManager.GetTrainingsFor(Room(RoomType.Training).RoomDesign!)[0].TrainingDesignId;

    private static QVTask OpenTask => TaskManager.GetAllTasks().First(static task => !task.Collected
        && task.TaskDesign?.TaskCategory == TaskCategory.BattlePassDaily);
    private static string Earned => AchievementManager.GetAvailableAchievements()
        .First(static record => !record.Collected).AchievementDesign!.AchievementKey;

    private static int Marker(MarkerType type) =>
        Galaxy.galaxyMap.GetAllSystemMarkers().First(marker => marker.MarkerType == type).StarSystemMarkerId;

    private static QVSTypedActionCompletionHandler<QVServerMessage> Heard(Action<QVServerMessage?> done) =>
        new(Items.Object, done);
    private static QVSTypedActionCompletionHandler<ServerPurchase> Bought(Action<QVServerMessage?> done) =>
        new(Items.Object, purchase => done(purchase?.error));
}
