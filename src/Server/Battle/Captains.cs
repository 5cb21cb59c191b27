/*
 * Turns captains, written as XML, into battles that can begin at once. The file is read and
 * expanded once for each object, and the captains handed out are parts of that one tree. A fight
 * by name first goes through Find; named and wild fights then meet in the Fight that takes
 * elements, where ShipOf writes each ship with its rooms, crew and items, and UserOf its player.
 * ShipOf looks up designs in DesignTables, so the session needs the world's tables by then.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The server's own captains, from their file, and fights between them.</summary>
internal sealed class Captains(string folder)
{
    /// <summary>Rooms, crew and items of one captain are numbered from its own thousand.</summary>
    private const int IdsPerCaptain = 1000;

    /// <summary>The colours that the paint shop changes.</summary>
    public static readonly string[] Paint =
    [
        nameof(QVShip.HueValue), nameof(QVShip.SaturationValue), nameof(QVShip.BrightnessValue)
    ];

    /// <summary>
    /// Callers get elements of this tree, not copies: whoever changes one changes that captain's
    /// later battles, and Version too if nobody has asked for it yet. Building a ship leaves the
    /// tree alone, because LINQ to XML copies nodes and attributes that already have a parent.
    /// </summary>
    private readonly XElement file = CaptainsFile.Read(folder);

    /// <summary>
    /// Version of the file as it was read: an update brings the next one while this server still runs.
    /// </summary>
    public string Version => field ??= Convert.ToHexString(
        SHA256.HashData(Encoding.UTF8.GetBytes(file.ToString(SaveOptions.DisableFormatting))));

    /// <summary>Mistakes in the file with which the captains would still fight.</summary>
    public IEnumerable<string> Mistakes => CaptainsFile.Mistakes(folder);

    /// <summary>Captains whom a search can find.</summary>
    public IEnumerable<XElement> All => Everybody.Where(static captain => !IsOfMissions(captain));

    /// <summary>All captains, with those who only wait in missions.</summary>
    public IEnumerable<XElement> Everybody => file.Elements("Captain");

    /// <summary>Names of the targets that weapons can be told to shoot at.</summary>
    public IEnumerable<string> Aims => file.Elements("Aim").Select(static aim => (string)aim.Attribute("Name")!);

    /// <summary>
    /// Includes the captains of missions, as Find does. The loader refuses a captain without a
    /// name, so none is null here.
    /// </summary>
    public string[] Names => [.. file.Elements("Captain").Select(static captain => (string)captain.Attribute("Name")!)];

    public static bool IsOfMissions(XElement captain) => (bool?)captain.Attribute("Mission") ?? false;

    /// <summary>A battle that can begin at once. The seed decides everything random in it.</summary>
    public QVBattle Fight(string attacker, string defender, int seed, DateTime date) =>
        Fight(Find(attacker), Find(defender), seed, date);

    public WildCaptains Wild(int seed) => new(seed, file);

    /// <summary>A battle between random ships: see <see cref="WildCaptains"/>.</summary>
    public QVBattle FightWild(int seed, DateTime date)
    {
        var wild = Wild(seed);
        // Alpha is asked for before Omega, and the scene is set last, on the finished battle. One
        // object with one seed serves all three, so another order could give the same seed another
        // battle.
        var battle = Fight(wild.Next("Alpha", shipId: 1), wild.Next("Omega", shipId: 2), seed, date);
        wild.SetScene(battle);
        return battle;
    }

    /// <summary>A battle between two ships that are written as the file's captains are.</summary>
    public QVBattle Fight(XElement first, XElement second, int seed, DateTime date)
    {
        // The numbers 1 and 2 must agree with the battle's ship and user ids below, since ShipOf
        // writes the ship's number as its UserId too.
        var (attacking, defending) = (ShipOf(first, shipId: 1), ShipOf(second, shipId: 2));
        return new QVBattle
        {
            BattleId = seed, RandomSeed = seed, BattleDate = date, BattleType = BattleType.PVP,
            AttackingShipId = 1, DefendingShipId = 2, AttackingUserId = 1, DefendingUserId = 2,
            AttackingShipDesignId = World.Number(first, "ShipDesignId"),
            DefendingShipDesignId = World.Number(second, "ShipDesignId"),
            AttackingShipName = (string)first.Attribute("ShipName")!,
            DefendingShipName = (string)second.Attribute("ShipName")!,
            AttackingShipXml = attacking.ToString(SaveOptions.DisableFormatting),
            DefendingShipXml = defending.ToString(SaveOptions.DisableFormatting),
            AttackingUserXml = UserOf(first, id: 1), DefendingUserXml = UserOf(second, id: 2),
        };
    }

    /// <summary>The ship as battles read it.</summary>
    public XElement ShipOf(XElement captain, int shipId)
    {
        // One counter serves rooms, modules, crew and loose items. Ship 1 gets 1001 to 2000 and
        // ship 2 starts at 2001, so up to 1000 parts can't clash. A first room with two modules
        // and one crew member takes 1001 to 1004, and the next room is 1005.
        var lastId = shipId * IdsPerCaptain;
        var rooms = new XElement("Rooms");
        var crew = new XElement("Characters");
        var items = new XElement("Items");
        foreach (var written in captain.Elements("Room"))
        {
            var roomId = NewId();
            // An element can't have the same attribute twice: a Room that brings its own RoomId,
            // ShipId or RoomStatus makes this throw.
            var room = new XElement("Room", new XAttribute("RoomId", roomId), new XAttribute("ShipId", shipId),
                new XAttribute("RoomStatus", RoomStatus.Normal), written.Attributes());
            // Rules written for a room replace the default ones altogether. The default ones only
            // go to rooms whose design is known and has system power.
            if (written.Element("RoomActions") is { } rules) room.Add(rules);
            else if (DesignTables.RoomDesigns.Find(World.Number(written, "RoomDesignId"))
                is { ServerMaxSystemPower: > 0 } powered)
                room.Add(CaptainsFile.Rules("RoomAction", RulesFor(powered)));
            var modules = new List<int>();
            foreach (var module in written.Elements("Module"))
            {
                var itemId = NewId();
                modules.Add(itemId);
                items.Add(new XElement("Item", new XAttribute("ItemId", itemId), new XAttribute("ShipId", shipId),
                    new XAttribute("Quantity", 1), module.Attributes()));
            }
            // The modules themselves stand in the ship's list of items; only this text, such as
            // "1002,1003", ties them to their room.
            if (modules.Count > 0) room.Add(new XAttribute("ItemIds", string.Join(',', modules)));
            rooms.Add(room);
            foreach (var member in written.Elements("Character"))
            {
                // The loader has already turned a duty into CharacterActions, so crew with a duty
                // get none of the default rules.
                crew.Add(new XElement("Character", new XAttribute("CharacterId", NewId()),
                    new XAttribute("ShipId", shipId), new XAttribute("OwnerShipId", shipId),
                    new XAttribute("RoomId", roomId), member.Attributes(),
                    member.Element("CharacterActions") ?? CaptainsFile.Rules("CharacterAction", RulesForCrew())));
            }
        }
        // An item with an ItemId of its own keeps it and takes no number from the counter.
        foreach (var item in captain.Elements("Item"))
            items.Add(new XElement("Item", item.Attribute("ItemId") == null ? new XAttribute("ItemId", NewId()) : null,
                new XAttribute("ShipId", shipId), item.Attributes()));
        var design = DesignTables.ShipDesigns.Find(World.Number(captain, "ShipDesignId"));
        return new XElement("Ship", new XAttribute("ShipId", shipId), new XAttribute("UserId", shipId),
            captain.Attribute("ShipDesignId"), captain.Attribute("ShipName"),
            Paint.Select(part => captain.Attribute(part)), new XAttribute("SkinOpacityValue", 1),
            new XAttribute("Hp", (design?.ServerHp ?? 1).ToString(CultureInfo.InvariantCulture)), rooms, crew, items);

        int NewId()
        {
            lastId++;
            return lastId;
        }

        // The order of the sets decides the numbers of their rules: if Power held two rules and
        // the aim three, the aim's would get the indexes 2 to 4.
        List<XElement> RulesFor(RoomDesign room)
        {
            List<XElement> rules = [file.Element("Power")!];
            if (room.IsAmmoRoom) rules.Add(file.Element("Load")!);
            if (room.CategoryType is CategoryType.Weapon or CategoryType.Superweapon) rules.Add(AimOf(captain));
            return rules;
        }

        List<XElement> RulesForCrew()
        {
            List<XElement> rules = [file.Element("Crew")!];
            if ((bool?)captain.Attribute("UsesAbilities") == true) rules.Add(file.Element("Abilities")!);
            return rules;
        }
    }

    /// <summary>
    /// Case doesn't matter, so "dot" finds "Dot", and the first match in the file wins.
    /// </summary>
    public XElement Find(string name) => file.Elements("Captain").FirstOrDefault(captain =>
        string.Equals((string?)captain.Attribute("Name"), name, StringComparison.OrdinalIgnoreCase))
        ?? throw new ArgumentException($"There is no captain \"{name}\". There are {string.Join(", ", Names)}.");

    /// <summary>
    /// Throws if no aim has that name. The loader has checked the file's own captains; a ship from
    /// elsewhere must name one of the file's aims once it has a weapon without rules.
    /// </summary>
    private XElement AimOf(XElement captain) =>
        file.Elements("Aim").First(aim => (string?)aim.Attribute("Name") == (string?)captain.Attribute("Aim"));

    private static string UserOf(XElement captain, int id) =>
        new XElement("User", new XAttribute("Id", id), captain.Attribute("Name"), captain.Attribute("Trophy"))
            .ToString(SaveOptions.DisableFormatting);
}
