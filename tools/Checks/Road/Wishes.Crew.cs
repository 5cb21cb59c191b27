using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Who lives aboard, and what they learn.</summary>
internal sealed partial class Wishes
{
    private static bool HasBed => Ship.TotalOwnedCrewOnShip < Ship.CrewCapacity;

    /// <summary>Everybody has a post, and the next level as soon as it is earned.</summary>
    private IEnumerable<Offer> Crew()
    {
        foreach (var member in Ship.Characters.Where(static member => member.RoomId == 0 && member.IsAvailable && HasBed))
        {
            if (Post() is { } room) yield return new($"sends {member.CharacterName} to {room.RoomName}", () => game.Call(done => CharacterManager.Instance.MoveCharacterToRoom(member.CharacterId, room.RoomId, done)));
        }
        foreach (var member in Ship.Characters.Where(static member => member.Xp >= member.MaxXP && member.Level < Math.Min(CharacterManager.MAX_CHARACTER_LEVEL, CurrentPlayer.Instance.ShipLevel * CharacterManager.LEVELS_PER_SHIP)))
            yield return new($"promotes {member.CharacterName} to level {member.Level + 1}", () => Promote(member), 5, CrewPrices.LevelUp(member).ToGasObject());
    }

    private void Promote(QVCharacter member)
    {
        var figure = CharacterManager.Instance.CreateMainCharacter(null, null, member, null);
        game.Call(done => CharacterManager.Instance.UpgradeCharacter(figure, done));
        figure.Object.Destroy();
    }

    private IEnumerable<Offer> Recruit()
    {
        var draw = DesignTables.DrawDesigns.All.MinBy(static draw => draw.OrderIndex)!;
        if (!HasBed || Recruiting.LeftToday < 1 || draw.Cost is not { } cost) yield break;
        yield return new("recruits somebody", () => game.Ask(done => CharacterManager.Instance.DrawNewCharacter(draw, (_, _, _, message, success) => done(success ? null : message))), 20,
            new QVResourceGroup(cost) { quantity = CrewPrices.Draw(draw, Ship) });
    }

    private IEnumerable<Offer> Training()
    {
        var gym = Ship.GetRoomsByType(RoomType.Training).Find(static room => room.RoomStatus == RoomStatus.Normal);
        if (gym == null) yield break;
        var inside = Ship.Characters.Where(member => member.RoomId == gym.RoomId).ToList();
        if (inside.Find(static member => member.TrainingDesignId == 0 && member.IsAvailable && member.CurrentFatigue < 50 && member.TrainingUsed < member.TotalTrainingCapacity) is { } free)
        {
            var training = TrainingManager.GetTrainingsFor(gym.RoomDesign!).OrderBy(static design => design.GasCost).First(static design => design.GasCost > 0);
            yield return new($"lets {free.CharacterName} try {training.TrainingName}", () => game.Ask(done => TrainingManager.Instance.AddTraining(training.TrainingDesignId, free.CharacterId, game.Now.ToString("s"), (_, fault) => done(fault?.Message))),
                15, training.GasCost.ToGasObject());
        }
        else if (inside.TrueForAll(static member => member.TrainingDesignId == 0) && inside.Count < gym.RoomDesign!.Columns
            && Ship.Characters.Where(member => member.RoomId != 0 && member.RoomId != gym.RoomId && !member.IsCaptain).MinBy(static member => member.CurrentFatigue) is { CurrentFatigue: < 50 } next)
            yield return new($"sends {next.CharacterName} to the gym", () => game.Call(done => CharacterManager.Instance.MoveCharacterToRoom(next.CharacterId, gym.RoomId, done)));
    }

    /// <summary>Where somebody helps most: weapons first.</summary>
    private static QVRoom? Post() => Ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Normal && room.RoomDesign is { MaxSystemPower: > 0 } design
            && Ship.Characters.Count(member => member.RoomId == room.RoomId) < design.Columns)
        .OrderBy(static room => Ship.Characters.Count(member => member.RoomId == room.RoomId)).ThenBy(static room => room.RoomDesign!.CategoryType != CategoryType.Weapon).FirstOrDefault();
}
