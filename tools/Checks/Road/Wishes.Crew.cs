/*
 * Turns the state of the crew into offers: posts, promotions, recruits and training. The
 * conditions are read from Ship and User while the offers are listed, and the server is asked when
 * the action of an offer runs, through Call or Ask of the game, which wait for the answer.
 * Training takes somebody away from a post, and Crew sends whoever is left in the training room
 * without a training back to a room that Post finds.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Crew: beds, posts and training.</summary>
internal sealed partial class Wishes
{
    private const int MaxFatigue = 50;

    /// <summary>
    /// With 10 of 10 beds taken this is false. Cards and Points ask it too before they offer a
    /// reward that holds a character.
    /// </summary>
    private static bool HasBed => Ship.TotalOwnedCrewOnShip < Ship.CrewCapacity;

    /// <summary>Gives each crew member a post.</summary>
    private IEnumerable<Offer> Crew()
    {
        // A member without a room needs a free bed to come aboard. One who stands in the training
        // room already has a bed, and is moved once no training runs. Those at other posts stay
        // where they are.
        foreach (var member in Ship.Characters.Where(static member =>
            member is { IsAvailable: true, TrainingDesignId: 0 }
            && (member.RoomId == 0 ? HasBed : Ship.GetRoomByRoomId(member.RoomId)?.RoomType == RoomType.Training)))
        {
            // Post goes by the number of members in a room first, and weapons just break a tie: an
            // empty engine room comes before a weapon with one member. It gives null when no
            // working room has a free place.
            if (Post() is { } room)
                yield return new($"sends {member.CharacterName} to {room.RoomName}", () => game.Call(done =>
                    CharacterManager.Instance.MoveCharacterToRoom(member.CharacterId, room.RoomId, done)));
        }
    }

    /// <summary>Raises crew members to the next level as soon as they have earned it.</summary>
    private IEnumerable<Offer> Promotions() =>
        from member in Ship.Characters
        where member.Xp >= member.MaxXP
            && member.Level < CharacterManager.MaxLevelOn(CurrentPlayer.Instance.ShipLevel)
        select new Offer($"promotes {member.CharacterName} to level {member.Level + 1}", () => Promote(member), 5,
            CrewPrices.LevelUp(member).ToGasObject());

    /// <summary>
    /// The manager upgrades a figure in the scene and not the bare data, so one is made for this
    /// call. It can be destroyed right afterwards, because Call returns after the answer has come.
    /// </summary>
    private void Promote(QVCharacter member)
    {
        var figure = CharacterManager.Instance.CreateMainCharacter(null, null, member, null);
        game.Call(done => CharacterManager.Instance.UpgradeCharacter(figure, done));
        figure.Object.Destroy();
    }

    /// <summary>Hires the academy's best, once they can be paid; until then, crew from the bar.</summary>
    private IEnumerable<Offer> Recruit()
    {
        if (!HasBed || Recruiting.LeftToday < 1) yield break;
        // First throws on an empty list, so the tables must hold at least one draw with a cost.
        yield return Draw(Academy ?? Draws.First());
    }

    /// <summary>
    /// Draws without a cost are left out, which lets Draw read the cost without a check. The order
    /// decides both what Academy finds and what Recruit falls back on.
    /// </summary>
    private static IEnumerable<DrawDesign> Draws =>
        DesignTables.DrawDesigns.All.Where(static draw => draw.Cost != null).OrderBy(static draw => draw.OrderIndex);
    /// <summary>
    /// Null if the credits don't cover the cost in the table of any draw that is paid in Vorazir.
    /// </summary>
    private static DrawDesign? Academy => Draws.FirstOrDefault(static draw =>
        draw.Cost is { resourceType: CurrencyType.Vorazir } cost && cost.quantity <= User.Credits);

    /// <summary>
    /// The quantity in the price comes from CrewPrices.Draw, which looks at the ship, and not from
    /// the table.
    /// </summary>
    private Offer Draw(DrawDesign draw) => new($"recruits somebody at the {draw.DrawName}",
        () => game.Ask(done => CharacterManager.Instance.DrawNewCharacter(draw,
            (_, _, _, message, success) => done(success ? null : message))),
        20, new QVResourceGroup(draw.Cost!) { quantity = CrewPrices.Draw(draw, Ship) });

    /// <summary>
    /// Trains the least tired crew member while the hull repairs itself, so that all are back at their posts for the
    /// next battle.
    /// </summary>
    private IEnumerable<Offer> Training()
    {
        // Whoever has finished but still stands in the room takes up one of its places, until Crew
        // sends them away.
        if (Ship.GetRoomsByType(RoomType.Training).Find(static room => room.RoomStatus == RoomStatus.Normal)
                    is not { RoomDesign: { } design } gym
                || Ship.Characters.Count(member => member.RoomId == gym.RoomId) >= design.Columns)
            yield break;
        var free = Ship.Characters.Where(member => member.RoomId != 0 && member.RoomId != gym.RoomId
            && member.CurrentFatigue < MaxFatigue
            && member.TrainingUsed < member.TotalTrainingCapacity).MinBy(static member => member.CurrentFatigue);
        // The time until the hull is ready for battle again. MaxHp counts in hundredths of
        // ShipCurrentHP: with MaxHp 1000 and 5 points left, 8 - 5 = 3 points are missing, which
        // take 180 at a RepairTime of 60. At 8 points or more this is zero or less, so no training
        // that takes time fits.
        var pause = (Ship.MaxHp / 100 * HullForBattle - Ship.ShipCurrentHP) * Ship.ShipDesign!.RepairTime;
        var training = TrainingManager.GetTrainingsFor(design).Where(training => training.Duration <= pause)
            .MaxBy(static training => training.Duration);
        if (free == null || training == null) yield break;
        yield return new($"lets {free.CharacterName} try {training.TrainingName}", () =>
        {
            game.Call(done => CharacterManager.Instance.MoveCharacterToRoom(free.CharacterId, gym.RoomId, done));
            // The start comes from the clock that game and server share, in whole seconds and
            // without a time zone.
            game.Ask(done => TrainingManager.Instance.AddTraining(training.TrainingDesignId, free.CharacterId,
                game.Now.ToString("s"), (_, fault) => done(fault?.Message)));
        }, 20, training.GasCost.ToGasObject());
    }

    /// <summary>The room where a crew member helps most: weapons first.</summary>
    private static QVRoom? Post() => Ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Normal
        && room.RoomDesign is { MaxSystemPower: > 0 } design
            && Ship.Characters.Count(member => member.RoomId == room.RoomId) < design.Columns)
        .OrderBy(static room => Ship.Characters.Count(member => member.RoomId == room.RoomId))
        .ThenBy(static room => room.RoomDesign!.CategoryType != CategoryType.Weapon).FirstOrDefault();
}
