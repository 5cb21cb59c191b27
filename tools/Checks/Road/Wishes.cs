using System.Globalization;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>What a player goes for, in this order. Each wish tells what its screen offers now, payable or not, by the same rules.</summary>
internal sealed partial class Wishes(RoadGame game)
{
    /// <summary>Below that a tap isn't worth it.</summary>
    private const int LeastCollected = 60;

    /// <summary>For a graduate of the academy.</summary>
    private const int VorazirKept = 100;

    private static QVMainShip Ship => RoadGame.Ship;
    private static QVUser User => RoadGame.User;

    public IEnumerable<Offer> Offers() => ((Func<IEnumerable<Offer>>[])
        [Rewards, Finish, Collect, Crew, Items, FirstSteps, Growth, Research, Ammunition, Repair, Fight, Cargo, Training]).SelectMany(static wish => wish());

    private IEnumerable<Offer> Rewards()
    {
        foreach (var record in AchievementManager.GetAvailableAchievements().Where(static record => record.IsCollectable))
            yield return new($"is rewarded for {record.AchievementDesign!.AchievementTitle}", () => game.Call(done => AchievementManager.Instance.CollectAchievements(record.AchievementDesign.AchievementKey, done)));
        foreach (var task in TaskManager.GetAllObjectiveTasks().Where(static task => task.IsCollectable && HasSpaceFor(task.TaskDesign!.RewardItems)))
            yield return new($"is rewarded for {task.TaskDesign!.Name}", () => game.Call((QVSDownloadCompletionHandler done) => TaskManager.Instance.CollectTask(task.TaskDesignId, done)));
        foreach (var letter in MessageManager.Instance.inboxMessageDict.Values.Where(static letter => letter.ActivityType == ActivityType.Reward && HasSpaceFor([.. letter.ActivityArgumentResourceGroup])).ToList())
            yield return new("takes what a letter brings", () => game.Ask(done => MessageManager.Instance.ProcessClaim(letter, () => done("The letter was refused."), () => done(null))));
        if (!User.UserHasDailyRewardStatus(DailyRewardStatus.Box))
            yield return new("opens the box of the day", () => game.Ask(done => UserManager.Instance.CollectDailyReward(DailyRewardStatus.Box, SettingsManager.Instance.liveOps.DailyRewardArgument, reply => done(reply.hasError ? reply.Message : null))));
        foreach (var member in Ship.Characters.Where(static member => member is { TrainingDesignId: not 0, TrainingTimeRemaining: <= 0 }))
            yield return new($"sees what {member.CharacterName} has learnt", () => game.Ask(done => TrainingManager.Instance.FinishTraining(member.CharacterId, new(UserManager.Instance.Object, (_, _, _, fault) => done(fault?.Message)))));
    }

    private static bool HasSpaceFor(List<QVResourceGroup> rewards)
    {
        RewardHelper.ProcessResourceGroup(rewards, acceptPartialLosses: false, out var warning, out _);
        return warning.Length == 0;
    }

    /// <summary>The last minutes of all work are free.</summary>
    private IEnumerable<Offer> Finish()
    {
        foreach (var room in Ship.Rooms.Where(static room => room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading && IsFree(room.ConstructionTimeRemaining)))
            yield return new($"finishes {room.RoomName}", () => game.Call((QVSTypedActionCompletionHandler<QVServerMessage> done) => RoomManager.Instance.RushRoomConstruction(room.RoomId, done)));
        if (Ship.UpgradeShipDesignId != 0 && IsFree(Ship.UpgradeSecondsToRush(User, game.Now)))
            yield return new($"finishes {Ship.UpgradeShipDesign!.ShipDesignName}", () => game.Call(done => ShipManager.Instance.RushShipUpgrade(Ship.ShipId, done)), 20);
        if (ResearchManager.GetCurrentResearch(false) is { ResearchTimeRemaining: > 0 and var left } research && IsFree(left))
            yield return new($"finishes {research.ResearchDesign!.ResearchName}", () => game.Call((QVSTypedActionCompletionHandler<QVServerMessage> done) => ResearchManager.Instance.RushResearch(research, done)));

        static bool IsFree(double seconds) => SharedManager.GetSpeedUpCostWithConstructionTime(seconds, freeTime: true) < 1;
    }

    private IEnumerable<Offer> Collect()
    {
        foreach (var room in Ship.Rooms)
        {
            var type = room.RoomDesign?.ManufactureType;
            var space = type == ItemType.Gas ? Ship.GasCapacity - Ship.TotalGas : Ship.MineralCapacity - Ship.TotalMinerals;
            var amount = Math.Min(space, Production.Produced(room, game.Now));
            if (amount >= LeastCollected)
                yield return new($"collects {amount} {type}", () => game.Send(() => RoomManager.Instance.CollectResources(room.RoomId, amount, game.Now)), 2);
        }
    }

    private IEnumerable<Offer> Research()
    {
        var lab = Ship.GetRoomsByType(RoomType.Research).Find(static room => room.RoomStatus == RoomStatus.Normal);
        if (lab == null || ResearchManager.GetCurrentResearch(false) != null) return [];
        return ResearchManager.GetResearchDesigns().Where(design => ResearchManager.AvailableForResearch(design, lab.Level)).OrderBy(static design => design.Cost?.quantity)
            .Select(design => new Offer($"researches {design.ResearchName}", () => game.Ask(done => ResearchManager.Instance.StartResearch(design.ResearchDesignId, game.Now, (fault, _) => done(fault?.Message))), 20, design.Cost));
    }

    private IEnumerable<Offer> Ammunition()
    {
        foreach (var room in Ship.QVMainRooms.Where(static room => room is { RoomStatus: RoomStatus.Normal, RoomDesign.ManufactureType: ItemType.Missile, ManufactureString: "" }))
        {
            if (room.ValidManufactureItems?.MinBy(static item => item.ItemDesign!.RootItemDesignId) is not { ItemDesign: { } design } stack) continue;
            var count = Math.Min(room.RoomDesign!.ManufactureCapacity, (Ship.GetMaxStorageSpaceForAmmo(design) - Ship.GetTotalStorageSpaceUsedForAmmo(design)) / design.ItemSpace);
            if (count < 1) continue;
            var queue = string.Create(CultureInfo.InvariantCulture, $"{design.ItemDesignId}x{count}");
            yield return new($"builds {count} {design.ItemDesignName}", () => game.Ask(done => RoomManager.Instance.BuyMissile(room.RoomId, queue, "", game.Now.FormatStringInvariantCulture(), (fault, _) => done(fault?.Message))),
                10, AmmoCost.PriceOf(design, count));
        }
    }

    /// <summary>Once a day for nothing; then a little Vorazir is better than a long wait.</summary>
    private IEnumerable<Offer> Repair()
    {
        if (Ship.ShipCurrentHP >= Ship.MaxHp / 100 * HullForBattle) yield break;
        if (!User.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepair))
            yield return new("has the hull repaired", () => game.Call((QVSDownloadCompletionHandler done) => ShipManager.Instance.RushShipRepair(true, done)));
        else if (User.Credits >= VorazirKept)
            yield return new("has the hull repaired", () => game.Call((QVSDownloadCompletionHandler done) => ShipManager.Instance.RushShipRepair(false, done)), 5, ((int)Math.Ceiling(Ship.MaxHp / 100 - Ship.ShipCurrentHP)).ToVorazirObject());
    }
}
