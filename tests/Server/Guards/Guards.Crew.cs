using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] crew =
    [
        new(BlenderActions.Blend, "This crew member is at work.", static ask =>
        {
            Crew(ask)[0].RoomId = Room(ask, RoomType.Reactor).RoomId;
            return new { Room(ask, RoomType.Recycling).RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Blend, "The Recycler is full.", static ask =>
        {
            var blender = Room(ask, RoomType.Recycling);
            (blender.CapacityUsed, Crew(ask)[0].RoomId) = (blender.RoomDesign!.Capacity, 0);
            return new { blender.RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Blend, "The Recycler is full.", static ask =>
        {
            var blender = Room(ask, RoomType.Recycling);
            (blender.BlendedCrews, Crew(ask)[0].RoomId) = ([.. Enumerable.Range(1, 100)], 0);
            return new { blender.RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Redeem, "The Recycler can't make this.", static ask =>
        {
            Room(ask, RoomType.Recycling).CapacityUsed = 10_000;
            return Redeem(ask, Item(ask, "Supply Crate").ItemDesign!, quantity: 1);
        }),
        new(BlenderActions.Redeem, "The Recycler doesn't have enough DNA for that.",
            static ask => Redeem(ask, Blendable, quantity: 1)),
        new(BlenderActions.Redeem, "The Recycler doesn't have enough DNA for that.",
            static ask => Redeem(ask, Blendable, quantity: -1)),
        new(CrewActions.LevelUp, "This crew member isn't ready for the next level.", static ask =>
        {
            (Guest(ask).Level, Guest(ask).Xp) = (1, 1_000_000);
            return new { Guest(ask).CharacterId };
        }),
        new(CrewActions.Move, "There are no beds left. Build more quarters.", static ask =>
        {
            foreach (var room in ask.Ship.QVMainRooms.Where(static room => room.RoomType == RoomType.Bedroom))
                room.RoomStatus = RoomStatus.Inventory;
            Crew(ask)[0].RoomId = 0;
            return new { Crew(ask)[0].CharacterId, Room(ask, RoomType.Shield).RoomId };
        }),
        new(GearActions.Wear, "All of these are already being worn.", static ask =>
        {
            Crew(ask)[0].EquippedItemIds.Add(Item(ask, "Pilot's Cap").ItemId);
            return new { Crew(ask)[1].CharacterId, Item(ask, "Pilot's Cap").ItemId };
        }),
        new(GearActions.TakeAllOff, "This isn't yours.", static ask => new { Guest(ask).CharacterId }),
        new(MergeActions.Prestige, "These two can't be merged.", static ask => Merge(ask, with: Rarer(ask))),
        new(MergeActions.Prestige, CharacterManager.MergeNeedsLevels, static ask =>
        {
            Crew(ask)[0].Level = 1;
            return Merge(ask);
        }),
        new(MergeActions.Prestige, CharacterManager.MergeNeedsLevels, static ask =>
        {
            Crew(ask)[1].Level = 1;
            return Merge(ask);
        }),
        new(MergeActions.Consume, "Requirements not met.", static ask =>
        {
            Forget(ask, "Two Become One");
            return Merge(ask);
        }),
        new(MergeActions.Consume, "These two can't be merged.", static ask => Merge(ask, with: Rarer(ask))),
        new(MergeActions.Consume, "These two can't be merged.", static ask =>
        {
            Crew(ask)[1].BoostLevel = Crew(ask)[1].CharacterDesign!.MaxBoostLevel;
            return Merge(ask);
        }),
        // One of them is on loan.
        new(MergeActions.Consume, "These two can't be merged.", static ask =>
        {
            Crew(ask)[1].DeploymentDate = ask.Now;
            return Merge(ask);
        }),
        // A draw that is never shown, and one that has to be researched.
        new(RecruitActions.Draw, "This isn't on offer today.", static _ => Draw("Old Friends")),
        new(RecruitActions.Draw, "Requirements not met.", static ask =>
        {
            Forget(ask, "Drawing Board");
            return Draw("Lab Volunteers");
        }),
        new(RecruitActions.Draw, "Please fire some crew before recruiting new ones.", static ask =>
        {
            FillShip(ask);
            return Draw("Spaceport Bar");
        }),
        new(ProfileActions.CollectDailyReward, "This isn't on offer today.", static ask =>
            new { dailyRewardStatus = DailyRewardStatus.CommonCrew, argument = Crew(ask)[0].CharacterDesignId }),
        new(ProfileActions.CollectDailyReward, "Please fire some crew before recruiting new ones.", static ask =>
        {
            FillShip(ask);
            var argument = ask.World.Designs.Today(ask.Now).CommonCrewId;
            return new { dailyRewardStatus = DailyRewardStatus.CommonCrew, argument };
        }),
    ];

    /// <summary>Something that the blender makes.</summary>
    private static ItemDesign Blendable =>
        Designs.All<ItemDesign>().First(static item => item.HasFlag(ItemDesignFlagType.RecyclingBuild));

    private static object Redeem(Ask ask, ItemDesign item, int quantity) =>
        new { Room(ask, RoomType.Recycling).RoomId, item.ItemDesignId, quantity };

    /// <summary>A crew member who belongs to somebody else.</summary>
    private static QVMainCharacter Guest(Ask ask)
    {
        Crew(ask)[0].OwnerShipId = Friend(ask).Ship.ShipId;
        return Crew(ask)[0];
    }

    private static QVMainCharacter Rarer(Ask ask) =>
        ask.Ship.QVMainCharacters.First(static member => member.CharacterDesign!.Rarity == Rarity.Epic);

    /// <summary>Merges two crew members, in either of the two ways.</summary>
    private static object Merge(Ask ask, QVMainCharacter? with = null)
    {
        var (first, second) = (Crew(ask)[0].CharacterId, (with ?? Crew(ask)[1]).CharacterId);
        return new
        {
            characterId1 = first, characterId2 = second, consumedCharacterId = first, consumingCharacterId = second
        };
    }

    private static object Draw(string name) =>
        new { Designs.All<DrawDesign>().First(draw => draw.DrawName == name).DrawDesignId };

    private static void FillShip(Ask ask)
    {
        while (ask.Ship.RecruitObstacle == null) Crews.Add(ask, Crew(ask)[0].CharacterDesign!);
    }
}
