using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's own captains: ordinary players who never log in. They are made when somebody first looks for one, and
/// rewritten when their file has changed; their ids stay.
/// </summary>
internal sealed class CaptainPlayers(World world, string folder)
{
    private const int MaxLevel = 40, TrophiesPerLevel = 50;
    /// <summary>How many of the strongest captains have a crew that grows with a stronger player.</summary>
    private const int Growing = 3;

    /// <summary>
    /// The most captains that take turns as opponents, and the victories that add one more beyond the first few.
    /// </summary>
    private const int MaxInTurn = 9, VictoriesForOneMore = 10;

    /// <summary>The share by which a captain's trophies rise and fall.</summary>
    private const double Tide = 0.12;

    /// <summary>The shortest wave of a captain's trophies, in days.</summary>
    private const int MinTideDays = 20;

    private readonly Captains captains = new(folder);

    private Dictionary<int, XElement>? all;

    /// <summary>The captain whom all applicants to fleets are modelled on.</summary>
    private string Model => (string)world.Designs.Applicants.Attribute("Like")!;

    /// <summary>The records of all captains, including those in missions, by the ids of their players.</summary>
    private Dictionary<int, XElement> All => all ??= Renew();

    /// <summary>Makes the captains, if nobody has looked for one yet. They are ranked like players.</summary>
    public void MakeIfMissing() => _ = All;

    /// <summary>Captains who fly around, the weakest first; the others wait in missions.</summary>
    public List<int> Ranked => [.. All.Where(static captain => !Captains.IsOfMissions(captain.Value))
        .OrderBy(static captain => World.Number(captain.Value, "Trophy")).ThenBy(static captain => captain.Key)
        .Select(static captain => captain.Key)];

    /// <summary>
    /// The record from the captains' file; null for real players. Captains who have applied to a fleet are like the one
    /// whose ship they fly.
    /// </summary>
    public XElement? Find(int playerId) =>
        All.GetValueOrDefault(playerId) ?? (HasApplied(playerId) ? All[Named(Model)] : null);

    /// <summary>Whether the player is one of the captains who apply to fleets of players.</summary>
    public bool HasApplied(int playerId) => world.KeyOf(playerId, Keys.Applicant).Length > 0;

    /// <summary>The player id of the captain with this name.</summary>
    public int Named(string name)
    {
        var captain = captains.Find(name);
        return All.First(player => player.Value == captain).Key;
    }

    /// <summary>Captains who fly around and whose names contain a text.</summary>
    public IEnumerable<int> Called(string key) => Ranked.Where(captain =>
        PlayerNames.KeyOf((string)All[captain].Attribute("Name")!).Contains(key, StringComparison.Ordinal));

    /// <summary>Whether this is a captain who flies around, and isn't in the player's own fleet.</summary>
    public bool CanMeet(QVUser player, int captain) => Strangers(player).Contains(captain);

    /// <summary>The captain whose trophies are nearest to a number.</summary>
    /// <param name="player">Captains of this player's own fleet are left out.</param>
    public int Near(QVUser player, int trophies, List<int> except) =>
        Strangers(player).Where(captain => !except.Contains(captain))
            .OrderBy(captain => Math.Abs(TrophiesOf(captain) - trophies)).ThenBy(static captain => captain).First();

    /// <summary>
    /// One of the captains whose ship has this level, or the nearest to it. The weakest is at place 0: a new ship would
    /// lose to the middle one. After the last one comes the first again.
    /// </summary>
    public int OfLevel(int shipLevel, int place)
    {
        var captains = Ranked.GroupBy(captain => Math.Abs(ShipLevelOf(captain) - shipLevel))
            .MinBy(static same => same.Key)!.ToList();
        return captains[place % captains.Count];
    }

    /// <summary>
    /// The next opponent: of the nearest captains the one not fought for the longest time, so that nobody comes back
    /// soon. Victories widen the choice: players who hardly ever win stay with the weakest, as the others fly better
    /// ships, and after some weeks nobody can foresee who comes next.
    /// </summary>
    public int Next(QVUser player, List<int> except, List<int> fought, Random random)
    {
        const int First = Opponents.Remembered + 1;
        var count = Math.Clamp(player.PVPAttackWins, 1, First)
            + Math.Clamp((player.PVPAttackWins - First) / VictoriesForOneMore, 0, MaxInTurn - First);
        var near = Strangers(player).Where(captain => !except.Contains(captain))
            .OrderBy(captain => Math.Abs(TrophiesOf(captain) - player.Trophy)).Take(count).ToList();
        var fresh = near.FindAll(captain => !fought.Contains(captain));
        // Without fresh ones to choose from, the one fought longest ago comes next. A captain who was never fought has
        // the index -1, and so comes first.
        return count > First && fresh.Count > 0 ? fresh[random.Next(fresh.Count)] : near.MinBy(fought.IndexOf);
    }

    /// <summary>
    /// The opponent at one place in a row, counted from 0: the last one has the nearest trophies, those before have
    /// fewer. The weakest players get a full row, too.
    /// </summary>
    public int InRow(QVUser player, int place, int count)
    {
        var order = Strangers(player);
        var last = Math.Max(count - 1, order.IndexOf(Near(player, player.Trophy, [])));
        var first = last - (count - 1);
        return order[first + place];
    }

    /// <summary>
    /// Raises the crew of the strongest captains when a stronger player attacks: above them there is
    /// no captain to fight.
    /// </summary>
    public void Grow(QVMainShip ship, int trophies)
    {
        var strongest =
            All.Values.Select(static captain => World.Number(captain, "Trophy")).Order().TakeLast(Growing).ToList();
        if (Find(ship.UserId) is not { } captain || World.Number(captain, "Trophy") < strongest[0]
                || trophies <= strongest[^1])
            return;
        foreach (var member in ship.QVMainCharacters)
            member.Level = Math.Min(MaxLevel, member.Level + (trophies - strongest[^1]) / TrophiesPerLevel);
    }

    /// <summary>
    /// Lets captains win or lose a few trophies against each other on each day. Searches go by the trophies in the
    /// captains' file, which fit their ships.
    /// </summary>
    public void Drift(DateTime day)
    {
        foreach (var captain in Ranked)
        {
            var user = world.User(captain)!;
            // Trophies of captains rise and fall in waves, each at its own pace.
            var tides = (day - DateTime.UnixEpoch).TotalDays / (MinTideDays + captain % MinTideDays);
            user.Trophy = (int)Math.Round(TrophiesOf(captain) * (1 + Tide * Math.Sin(tides * Math.Tau)));
            user.HighestTrophy = Math.Max(user.HighestTrophy, user.Trophy);
            world.Save(captain, user);
        }
    }

    /// <summary>
    /// Whether a captain who flies around or applies to fleets has this name. Players can't take it.
    /// </summary>
    public bool HasName(string key) => captains.All.Concat(world.Designs.Applicants.Elements())
        .Any(captain => PlayerNames.KeyOf((string)captain.Attribute("Name")!) == key);

    /// <summary>Makes a new player for an applicant, with the ship of another captain.</summary>
    /// <param name="applicant">The attributes that differ from the other captain's: name, face, the ship's
    /// name.</param>
    public int Enroll(XElement applicant)
    {
        var captain = new XElement(All[Named(Model)]);
        foreach (var crew in captain.Descendants("Character")
                .Where(member => (string?)member.Attribute("CharacterName") == Model))
            crew.SetAttributeValue("CharacterName", (string?)applicant.Attribute("Name"));
        // Like captains of missions, applicants are found by no search and have no rank.
        captain.SetAttributeValue("Mission", true);
        foreach (var own in applicant.Attributes()) captain.SetAttributeValue(own.Name, own.Value);
        var player = Write(captain, player: 0);
        world.Hold(player, Keys.Applicant, player.ToString(CultureInfo.InvariantCulture));
        return player;
    }

    /// <summary>Lets the next call read the captains again, should this one be undone.</summary>
    public void Forget() => all = null;

    private Dictionary<int, XElement> Renew()
    {
        var isNewest = world.KeyOf(World.Shared, Keys.CaptainFile) == captains.Version;
        var found = new Dictionary<int, XElement>();
        foreach (var captain in captains.Everybody)
        {
            var name = (string)captain.Attribute("Name")!;
            var player = world.Holder(Keys.Captain, name);
            if (player == 0 || !isNewest)
            {
                player = Write(captain, player);
                world.Hold(player, Keys.Captain, name);
            }
            found[player] = captain;
        }
        HideFormer(found.Keys);
        if (isNewest) return found;
        // Older versions are released: if the captains' file is changed back to one of them, the
        // captains are written again.
        world.ReleaseAll(World.Shared, Keys.CaptainFile);
        world.Hold(World.Shared, Keys.CaptainFile, captains.Version);
        return found;
    }

    /// <summary>
    /// Captains who are no longer in their file have no rank, and no search finds them: those of a world from somebody
    /// else could stay ahead of all players for good. Once back in the file, they are written again.
    /// </summary>
    private void HideFormer(IEnumerable<int> present)
    {
        foreach (var former in world.RankedHolders(Keys.Captain).Except(present))
        {
            var user = world.User(former)!;
            user.Trophy = -1;
            world.Save(former, user);
        }
    }

    /// <summary>Captains who aren't in the player's own fleet.</summary>
    private List<int> Strangers(QVUser player) => player.AllianceId == 0
        ? Ranked
        : Ranked.FindAll(captain => world.User(captain)!.AllianceId != player.AllianceId);

    private int TrophiesOf(int captain) => World.Number(All[captain], "Trophy");
    private int ShipLevelOf(int captain) =>
        Designs.Find<ShipDesign>(World.Number(All[captain], "ShipDesignId"))?.ShipLevel ?? 0;

    /// <summary>Writes a captain's player; 0 makes a new one.</summary>
    private int Write(XElement captain, int player)
    {
        var design = World.Number(captain, "ShipDesignId");
        var user = world.User(player) ?? world.Designs.NewPlayer();
        if (player == 0) user.Id = world.NextId<QVUser>();
        user.Name = (string)captain.Attribute("Name")!;
        user.Trophy = World.Number(captain, "Trophy");
        user.HighestTrophy = World.Number(captain, "Trophy");
        user.ShipDesignId = design;
        user.CaptainCharacterDesignId = World.Number(captain, "CaptainCharacterDesignId");
        user.RibbonSpriteId =
            Designs.Find<AchievementDesign>(World.Number(captain, "AchievementDesignId"))?.RibbonSpriteId ?? 0;
        // Captains of missions have fewer trophies than any player, so that no search and no ranking finds them.
        if (Captains.IsOfMissions(captain))
        {
            user.UserType = UserType.Mission;
            user.Trophy = -1;
            user.ChampionshipScore = -1;
        }
        world.Save(user.Id, user);
        Furnish(captain, world.Whole<QVMainShip>(user.Id)
            ?? new QVMainShip { UserId = user.Id, ShipStatus = ShipStatus.Online, SkinOpacityValue = 1 });
        return user.Id;
    }

    /// <summary>
    /// Gives a ship everything that a captain flies, with rooms and crew of its own. Minerals and gas stay.
    /// </summary>
    public void CopyShip(int captain, QVMainShip ship)
    {
        Furnish(All[captain], ship);
        // Each of a captain's rooms and crew members numbers its rules from 1, since they never change. Players who fly
        // the ship can change them, by ids that no other rule has.
        foreach (var room in world.All<QVMainRoom>(ship.UserId))
        {
            foreach (var rule in room.RoomActions) rule.RoomActionId = world.NextId<QVRoomAction>();
            world.Save(ship.UserId, room);
        }
        foreach (var member in world.All<QVMainCharacter>(ship.UserId))
        {
            foreach (var rule in member.CharacterActions) rule.CharacterActionId = world.NextId<QVCharacterAction>();
            world.Save(ship.UserId, member);
        }
    }

    private void Furnish(XElement captain, QVMainShip ship)
    {
        var (owner, design) = (ship.UserId, World.Number(captain, "ShipDesignId"));
        foreach (var room in ship.QVMainRooms) world.Delete<QVMainRoom>(owner, room.RoomId);
        foreach (var member in ship.QVMainCharacters) world.Delete<QVMainCharacter>(owner, member.CharacterId);
        foreach (var item in ship.QVMainItems.Where(static item =>
                item.ItemDesignId is not (QVResourceGroup.MineralItemDesignId or QVResourceGroup.GasItemDesignId)))
            world.Delete<QVMainItem>(owner, item.ItemId);
        ship.ShipDesignId = design;
        ship.ShipName = (string)captain.Attribute("ShipName")!;
        ship.Hp = DesignTables.ShipDesigns.Find(design)?.ServerHp ?? 1;
        ship.HueValue = Paint(nameof(QVShip.HueValue));
        ship.SaturationValue = Paint(nameof(QVShip.SaturationValue));
        ship.BrightnessValue = Paint(nameof(QVShip.BrightnessValue));
        world.Save(owner, ship);

        var written = captains.ShipOf(captain, ship.ShipId);
        var (items, rooms) = (new Dictionary<int, int>(), new Dictionary<int, int>());
        foreach (var item in written.Element("Items")!.Elements())
            items[World.Number(item, "ItemId")] = SaveAsNew(item, "ItemId");
        foreach (var room in written.Element("Rooms")!.Elements())
        {
            if ((string?)room.Attribute("ItemIds") is { } fitted && XmlValues.Read(fitted, out List<int> modules))
                room.SetAttributeValue("ItemIds", string.Join(',', modules.Select(id => items[id])));
            rooms[World.Number(room, "RoomId")] = SaveAsNew(room, "RoomId");
        }
        foreach (var member in written.Element("Characters")!.Elements())
        {
            member.SetAttributeValue("RoomId",
                rooms[World.Number(member, "RoomId")].ToString(CultureInfo.InvariantCulture));
            SaveAsNew(member, "CharacterId");
        }

        float Paint(string part) => (float?)captain.Attribute(part) ?? 0;

        int SaveAsNew(XElement record, string id)
        {
            record.SetAttributeValue(id, value: null);
            world.Save(owner, record);
            return World.Number(record, id);
        }
    }
}
