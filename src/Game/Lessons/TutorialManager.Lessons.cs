namespace Quorvane.Game;

/// <summary>
/// What players may do before they are taught it. Such a lesson is passed over when its turn comes, and at each start.
/// </summary>
public static partial class TutorialManager
{
    /// <summary>The place to find crew, and the goal, to which the lessons lead.</summary>
    public const int FirstDraw = 1, FirstGoal = 7;

    private static readonly Lesson[] Lessons =
    [
        new(TutorialStep.CollectMineral, TutorialStep.CollectMineral, static _ => false,
            static ship => ship.TotalMinerals < ship.MineralCapacity),
        new(TutorialStep.TapMissionButton, TutorialStep.BattleEnd,
            static _ => UserManager.Instance.user.CompletedMissionDesignIds.Count > 0),
        new(TutorialStep.SelectUpgradeCharacter, TutorialStep.CrewDescription,
            static ship => ship.Characters.Any(static member => member.Level > 1),
            static ship => ship.PlayerQVCharacter is { RoomId: not 0 }),
        new(TutorialStep.DesUpgradeBedroom, TutorialStep.WaitBedroomUpgrade,
            static ship => ship.Rooms.Any(static room => room.RoomDesign is { RoomType: RoomType.Bedroom, Level: > 1 }),
            CanAddBed),
        new(TutorialStep.DesUpgradeBedroom, TutorialStep.TapUpgradeBedRoom, static ship => ship.Rooms.Any(static room =>
            room is { RoomStatus: RoomStatus.Upgrading, RoomDesign.RoomType: RoomType.Bedroom })),
        new(TutorialStep.TapStoreForRecruit, TutorialStep.TapRecruit, static ship =>
            ship.Characters.Any(static member => member.CharacterDesign is { Rarity: not Rarity.Special }), CanRecruit),
        new(TutorialStep.AchievementDescription, TutorialStep.CloseAchievementPanel,
            static _ => AchievementManager.GetAchievementList()
                .Exists(static earned => earned is { Collected: true, AchievementDesign.IsHidden: false }),
            static _ => AchievementManager.GetAvailableAchievements()
                .Exists(static earned => earned is { IsCollectable: true, AchievementDesignId: FirstGoal })),
        new(TutorialStep.AssignJobOverview, TutorialStep.PostAssigningCharacter2, static ship => ship.Characters.Any(
            member => ship.GetRoomByRoomId(member.RoomId)?.RoomDesign?.RoomType == RoomType.Laser), CanAssign),
        new(TutorialStep.AdvancedBattleIntro, TutorialStep.AdvanceBattleIncreaseLaserPower, static _ => false,
            static ship => LacksPower(ship) && HasPoweredEngine(ship)),
    ];

    /// <summary>Passes over the lesson that a step would begin, if there is nothing to be learned or done.</summary>
    private static bool PassOver(TutorialStep first)
    {
        if (Ship is not { } ship) return false;
        var passedOver = Array.Find(Lessons, lesson => lesson.First == first
            && (lesson.IsDone(ship) || lesson.IsPossible?.Invoke(ship) == false));
        if (passedOver == null) return false;
        CurrentStep = passedOver.Last;
        return true;
    }

    private static bool CanAddBed(QVMainShip ship) => ship.Rooms.Any(static room => room
        is { RoomStatus: RoomStatus.Normal or RoomStatus.Upgrading, RoomDesign: { RoomType: RoomType.Bedroom } now }
        && Designs.All<RoomDesign>()
            .Any(next => RoomUpgrades.Follows(now, next) && CanPay(RoomPrices.Change(now, next))));

    private static bool CanRecruit(QVMainShip ship) => Designs.Find<DrawDesign>(FirstDraw) is { Cost: { } cost } draw
        && CanPay(new QVResourceGroup(cost) { quantity = CrewPrices.Draw(draw, ship) });

    private static bool CanAssign(QVMainShip ship) => ship.Rooms.Any(static room =>
        room is { RoomStatus: not RoomStatus.Inventory, RoomDesign.RoomType: RoomType.Laser })
        && ship.Characters.Any(member => member.RoomId != 0 && member != ship.PlayerQVCharacter);

    /// <summary>
    /// Whether the rooms need more power than there is, by their records: in a battle's first frame no
    /// room has power yet.
    /// </summary>
    private static bool LacksPower(QVMainShip ship) =>
        ship.MaxPower < ship.Rooms.Where(static room => room is
        {
            RoomStatus: RoomStatus.Normal or RoomStatus.Upgrading,
            RoomDesign.IsBattleRoom: true
        }).Sum(static room => room.RoomDesign!.ServerMaxSystemPower);

    /// <summary>Whether the engine will have any power that other rooms could use.</summary>
    private static bool HasPoweredEngine(QVMainShip ship) => PowerShares.AtStart(ship)
        .Any(share => share.Value > 0 && ship.GetRoomByRoomId(share.Key)?.RoomType == RoomType.Engine);

    private static bool CanPay(QVResourceGroup? price) => price == null || PaymentHelper.CurrencyLackAmount(price) == 0;

    /// <param name="IsPossible">The player may lack what it takes by now.</param>
    private sealed record Lesson(TutorialStep First, TutorialStep Last, Func<QVMainShip, bool> IsDone,
        Func<QVMainShip, bool>? IsPossible = null);
}
