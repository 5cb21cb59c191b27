using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string CantBeMerged = "These two can't be merged.", FullShip =
        "Please fire some crew before recruiting new ones.";

    private static readonly Guard[] crew =
    [
        new(BlenderActions.Blend, "This crew member is at work.", static ask =>
        {
            Crew(ask)[0].RoomId = Room(ask, RoomType.Reactor).RoomId;
            return new { Room(ask, RoomType.Recycling).RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Blend, "The blender is full.", static ask =>
        {
            var blender = Room(ask, RoomType.Recycling);
            (blender.CapacityUsed, Crew(ask)[0].RoomId) = (blender.RoomDesign!.Capacity, 0);
            return new { blender.RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Blend, "The blender is full.", static ask =>
        {
            var blender = Room(ask, RoomType.Recycling);
            (blender.BlendedCrews, Crew(ask)[0].RoomId) = ([.. Enumerable.Range(1, 100)], 0);
            return new { blender.RoomId, Crew(ask)[0].CharacterId };
        }),
        new(BlenderActions.Redeem, "The blender can't make this.", static ask =>
        {
            Room(ask, RoomType.Recycling).CapacityUsed = 10_000;
            return new { Room(ask, RoomType.Recycling).RoomId, itemDesignId = 70, quantity = 1 };
        }),
        new(BlenderActions.Redeem, "The blender lacks DNA for that.", static ask =>
            new { Room(ask, RoomType.Recycling).RoomId, itemDesignId = Blendable, quantity = 1 }),
        new(BlenderActions.Redeem, "The blender lacks DNA for that.", static ask =>
            new { Room(ask, RoomType.Recycling).RoomId, itemDesignId = Blendable, quantity = -1 }),
        new(CrewActions.LevelUp, "This crew member isn't ready for the next level.", static ask =>
        {
            var guest = Guest(ask);
            (guest.Level, guest.Xp) = (1, 1_000_000);
            return new { guest.CharacterId };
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
            var cap = ask.Item(40);
            Crew(ask)[0].EquippedItemIds.Add(cap.ItemId);
            return new { Crew(ask)[1].CharacterId, cap.ItemId };
        }),
        new(GearActions.TakeAllOff, "This isn't yours.", static ask => new { Guest(ask).CharacterId }),
        new(MergeActions.Prestige, CantBeMerged, static ask => new
        {
            characterId1 = Crew(ask)[0].CharacterId,
            characterId2 = ask.Ship.QVMainCharacters.First(static member => member.CharacterName == "Ke").CharacterId
        }),
        new(MergeActions.Prestige, CharacterManager.MergeNeedsLevels, static ask =>
        {
            Crew(ask)[0].Level = 1;
            return new { characterId1 = Crew(ask)[0].CharacterId, characterId2 = Crew(ask)[1].CharacterId };
        }),
        new(MergeActions.Prestige, CharacterManager.MergeNeedsLevels, static ask =>
        {
            Crew(ask)[1].Level = 1;
            return new { characterId1 = Crew(ask)[0].CharacterId, characterId2 = Crew(ask)[1].CharacterId };
        }),
        new(MergeActions.Consume, Unmet, static ask =>
        {
            Forget(ask, CharacterManager.MergeResearch);
            return new { consumedCharacterId = Crew(ask)[0].CharacterId, consumingCharacterId = Crew(ask)[1].CharacterId };
        }),
        new(MergeActions.Consume, CantBeMerged, static ask => new
        {
            consumedCharacterId = Crew(ask)[0].CharacterId,
            consumingCharacterId = ask.Ship.QVMainCharacters.First(static member => member.CharacterName == "Ke")
                .CharacterId
        }),
        new(MergeActions.Consume, CantBeMerged, static ask =>
        {
            Crew(ask)[1].BoostLevel = 2;
            return new { consumedCharacterId = Crew(ask)[0].CharacterId, consumingCharacterId = Crew(ask)[1].CharacterId };
        }),
        new(MergeActions.Consume, CantBeMerged, static ask =>
        {
            Crew(ask)[1].DeploymentDate = ask.Now;
            return new { consumedCharacterId = Crew(ask)[0].CharacterId, consumingCharacterId = Crew(ask)[1].CharacterId };
        }),
        new(RecruitActions.Draw, "This isn't on offer today.", static _ => new { drawDesignId = 13001 }),
        new(RecruitActions.Draw, "Requirements not met.", static ask =>
        {
            Forget(ask, 8);
            return new { drawDesignId = 3 };
        }),
        new(RecruitActions.Draw, FullShip, static ask =>
        {
            FillShip(ask);
            return new { drawDesignId = 1 };
        }),
        new(ProfileActions.CollectDailyReward, "This isn't on offer today.",
            static _ => new { dailyRewardStatus = DailyRewardStatus.CommonCrew, argument = 12 }),
        new(ProfileActions.CollectDailyReward, FullShip, static ask =>
        {
            FillShip(ask);
            return new
            {
                dailyRewardStatus = DailyRewardStatus.CommonCrew,
                argument = ask.World.Designs.Today(ask.Now).CommonCrewId
            };
        }),
    ];

    /// <summary>An item that the blender makes.</summary>
    private static int Blendable =>
        Designs.All<ItemDesign>().First(static item => item.HasFlag(ItemDesignFlagType.RecyclingBuild)).ItemDesignId;

    /// <summary>A crew member who belongs to somebody else.</summary>
    private static QVMainCharacter Guest(Ask ask)
    {
        Crew(ask)[0].OwnerShipId = Friend(ask).Ship.ShipId;
        return Crew(ask)[0];
    }

    private static void FillShip(Ask ask)
    {
        while (ask.Ship.RecruitObstacle == null) Crews.Add(ask, Designs.Find<CharacterDesign>(12)!);
    }

    /// <summary>Takes a research back.</summary>
    private static void Forget(Ask ask, int researchDesignId)
    {
        var research = ask.Researches.Find(known => known.ResearchDesignId == researchDesignId)!;
        ask.World.Delete<QVResearch>(ask.PlayerId, research.ResearchId);
    }
}
