/*
 * Stages the crew screens and crew effects with sample data. Scenarios based on HomeScenario work
 * in two steps: Prepare changes the player ship's data through ShipManager, and Play acts on the
 * entities in Home or opens a panel above it. CrewScenario adds shortcuts for the first crew
 * member and for opening panels. CrewDisplay and CrewMerging derive from Scenario directly and
 * override Open: they hand their crew to a scene through static members of its controller, then
 * make that scene from its template.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member's own screens: the captain's, unless a scenario brings other crew.</summary>
public abstract class CrewScenario : HomeScenario
{
    public override int Frames => 200;

    /// <summary>
    /// Looked up afresh at each use, so it follows the current ship entity. The ship needs at least
    /// one character entity, or the index throws.
    /// </summary>
    protected static CharacterEntity Member => Home.playerShipEntity!.characterEntities[0];

    protected static SceneObject? Parent => GameController.CurrentSceneController?.GetMenuPanel();

    /// <summary>
    /// The name picks the panel and T the component taken from it. The two can differ, as in
    /// CrewDrawShop, so the name can't be derived from T. A name that opens nothing throws here,
    /// while a panel without a T hands null to the caller.
    /// </summary>
    protected static T OpenPanel<T>(string name)
        where T : Component => MenuPanelController.OpenMenuPanel(name, Parent)!.Get<T>()!;

    /// <summary>
    /// Level and experience are written to the member before the panel opens on it, replacing
    /// whatever Prepare gave them. The panel is then looked up by its type, so callers can go on to
    /// switch its tab.
    /// </summary>
    protected static CharacterMenuPanel Menu()
    {
        Member.Character.Level = 4;
        Member.Character.Xp = 5000;
        CharacterMenuPanel.Open(Member.Object);
        return MenuPanelController.GetOpenMenuPanelOfType<CharacterMenuPanel>()!;
    }
}

/// <summary>The captain, as if just hatched from an egg.</summary>
public sealed class CrewHatching : CrewScenario
{
    public override int Frames => 115;

    protected override void Play()
    {
        // The date goes a minute ahead and then back to now, with a UI update after each step. The
        // entity thus goes from not yet available to available; without the first update it would
        // have no such change to show.
        Member.Character.AvailableDate = SharedManager.CurrentTime().AddMinutes(1);
        Member.UpdateUI();
        Member.Character.AvailableDate = SharedManager.CurrentTime();
        Member.UpdateUI();
    }
}

public sealed class CrewMenu : CrewScenario
{
    protected override void Play() => Menu();
}

public sealed class CrewMenuEquipment : CrewScenario
{
    protected override void Play() => Menu().ShowTab(CharacterMenuPanel.Equipment, playSound: false);
}

/// <summary>A crew member who has been merged once, with another copy waiting.</summary>
public sealed class CrewMenuMerge : CrewScenario
{
    protected override void Prepare()
    {
        // Two members must be aboard, because the lines below index both. Giving the second the
        // design of the first makes it the copy, and only the first gets a boost level.
        SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 0, stacks: 0);
        var crew = ShipManager.Instance.PlayerShip!.QVMainCharacters;
        crew[1].CharacterDesignId = crew[0].CharacterDesignId;
        crew[0].BoostLevel = 1;
    }

    protected override void Play() => Menu().ShowTab(CharacterMenuPanel.Merge, playSound: false);
}

/// <summary>
/// A crowd in which each level can still be read, below countdowns and moods, and beside others in the same place.
/// </summary>
public sealed class CrewCrowd : HomeScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720), (1920, 1080)];

    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Largest, aboard: 40, stored: 4, stacks: 0);
        foreach (var (i, member) in ShipManager.Instance.PlayerShip!.QVMainCharacters.Index())
        {
            // Every third member is boosted, in the cycle 0 to 3: members 0, 3, 6 and 9 get 0, 1,
            // 2 and 3, and member 12 starts again at 0. The rest stay at 0.
            member.BoostLevel = i % 3 == 0 ? i / 3 % 4 : 0;
            // The remainder is taken before 1 is added, so levels stay between 1 and the maximum.
            // Steps of 7 give neighbours clearly different levels, such as 1, 8 and 15 for the
            // first three.
            member.Level = 1 + i * 7 % CharacterManager.MAX_CHARACTER_LEVEL;
            // Experience runs through five positions from the minimum to the maximum: i % 5 of 0
            // gives the minimum, 2 the middle and 4 the maximum. Multiplying before dividing keeps
            // the quarters in whole-number arithmetic.
            member.Xp = member.MinXP + (member.MaxXP - member.MinXP) * (i % 5) / 4;
            // Members 5, 16, 27 and so on become available only after as many hours as their
            // index, so the countdowns differ.
            if (i % 11 == 5) member.AvailableDate = SharedManager.CurrentTime().AddHours(i);
        }
    }

    protected override void Play()
    {
        var ship = Home.playerShipEntity!;
        ship.QVShip.AllianceSpriteId = SpriteDesign.ByKey("fleet.badge.2")!.SpriteId;
        // The rooms with exactly two friendly members are gathered before the loop, which itself
        // removes and adds crew in them.
        var full = ship.roomEntities.FindAll(static room => room.friendlyCharactersInRoom.Count == 2);
        foreach (var (i, room) in full.Index())
        {
            var (first, second) = (room.friendlyCharactersInRoom[0], room.friendlyCharactersInRoom[1]);
            // The bubble comes before the check that leaves a room alone, so rooms 0, 4, 8 and so
            // on get one whatever happens to their second member.
            if (i % 4 == 0) Motion.After(first, 0.2, first.ShowBubbleAnimation);
            // The remainder by 3 decides the room: 0 keeps both members, 1 puts a guest exactly on
            // top of the first, and 2 leaves the guest where CreateCrew places it.
            if (i % 3 == 0) continue;
            // Some guests take the place of a crew member, others share one.
            second.RemoveDonatedCrew(destroy: true, teleportTarget: null);
            // The negative id differs for each room, for example -2 in room 1. The owner's ship id
            // differs from the ship the guest serves on, and the deployment lies i hours back, so
            // the guests' times are staggered.
            var guest = new QVMainCharacter
            {
                CharacterId = -1 - i, CharacterDesignId = first.Character.CharacterDesignId, CharacterName = "Guest",
                Level = 38, BoostLevel = i % 4, ShipId = ship.QVShip.ShipId, OwnerShipId = -1,
                DeploymentDate = SharedManager.CurrentTime().AddHours(-i),
            };
            // The variable now means the guest's entity, as the member it held before has been
            // destroyed.
            second = CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, room, guest, del: null,
                showsStats: false).Get<CharacterEntity>()!;
            second.StartDonationTimer();
            if (i % 3 != 1) continue;
            // Grid and position are copied together, so that the guest's logical place and its
            // drawn place agree.
            second.currentGrid = first.currentGrid;
            second.Position = first.Position;
        }
    }
}

/// <summary>The joy at a new level.</summary>
public sealed class CrewLevelUp : CrewScenario
{
    protected override void Play()
    {
        Member.RunLevelUpEffect();
        Member.PlayBounceAnimation();
    }
}

/// <summary>The captain's stats after a press, with enough experience for the next level.</summary>
public sealed class CrewStatsShown : CrewScenario
{
    protected override void Play()
    {
        // The flag and the experience are set before the panel is shown, so it can be built from
        // both.
        Member.showsStats = true;
        Member.Character.Xp = 50_000;
        Member.ShowStatsPanel();
    }
}

/// <summary>Two crew members who have learned all there is, in one bedroom.</summary>
public sealed class CrewMergeOffered : HomeScenario
{
    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 0, stacks: 0);
        var ship = ShipManager.Instance.PlayerShip!;
        // Throws if the sample ship has no bedroom in normal state, so another ship used here must
        // have one.
        var bedroom = ship.Rooms.First(static room =>
            room is { RoomDesign.RoomType: RoomType.Bedroom, RoomStatus: RoomStatus.Normal });
        foreach (var member in ship.QVMainCharacters)
        {
            member.Level = CharacterManager.MAX_CHARACTER_LEVEL;
            member.RoomId = bedroom.RoomId;
            member.CharacterDesignId = ship.QVMainCharacters[0].CharacterDesignId;
        }
        // Set after the loop and for the first member only, so the two match in design, level and
        // room but not in how often they were boosted.
        ship.QVMainCharacters[0].BoostLevel = 2;
        // The research is fed in as XML, with its design id taken from MergeResearch, so that
        // merging counts as researched.
        ResearchManager.Instance.ParseResearches($"""<Researches><Research ResearchId="1" ResearchDesignId="{CharacterManager.MergeResearch}" ResearchState="Completed" /></Researches>""");
    }

    protected override void Play() => Hud.selectedObject = Room(RoomType.Bedroom).Object;
}

/// <summary>The gear of a crew member, and what each piece changes.</summary>
public sealed class CrewEquipment : CrewScenario
{
    protected override void Prepare() => SampleShip.Fill(SampleShip.Osprey, aboard: 2, stored: 0, stacks: 12);
    protected override void Play()
    {
        Member.Character.HpImprovement = 25;
        Member.Character.AttackImprovement = 112;
        Member.Character.StaminaImprovement = 5;
        CharacterInventoryMenuPanel.Open(Member.Object);
    }
}

public sealed class CrewProfile : CrewScenario
{
    /// <summary>
    /// Picks the design with the highest rarity value, and the first in the table if several share
    /// it.
    /// </summary>
    protected override void Play() => OpenPanel<CharacterInfoPopupPanel>("CharacterInfoPopupPanel")
        .UpdateCharacterInfo(DesignTables.CharacterDesigns.All.MaxBy(static design => design.Rarity)!);
}

public sealed class CrewCollection : CrewScenario
{
    protected override void Play() =>
        CollectionDetailPanel.Open(DesignTables.CollectionDesigns.All.First(), includeUnlockedCount: true);
}

public sealed class CrewDrawShop : CrewScenario
{
    protected override void Play() => OpenPanel<CrewDrawShopMenuPanel>("ShopCrewMenuPanel");
}

public sealed class CrewDisplay : Scenario
{
    public override int Frames => 480;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.NotifyPlayerDataArrived();
        // The draw and the character must be in the static members before the scene is made, since
        // Make is given neither.
        CrewDisplaySceneController.currentDrawDesign = DesignTables.DrawDesigns.Find(2);
        var design = DesignTables.CharacterDesigns.All.First(static design =>
            design is { Rarity: Rarity.Hero, IsCaptain: false });
        CrewDisplaySceneController.PurchasedQVCharacter = new QVMainCharacter
        {
            CharacterDesignId = design.CharacterDesignId, Level = 1, CharacterName = design.CharacterDesignName
        };
        Templates.Current.Get("Scenes/CrewDisplayScene").Make();
    }
}

public sealed class CrewMerging : Scenario
{
    public override int Frames => 225;

    public override void Open(SceneObject canvas)
    {
        SimpleManager.NotifyPlayerDataArrived();
        SceneViewManager.Instance.CurrentQvBackground = DesignTables.Backgrounds.All.FirstOrDefault();
        // Made a list because Member indexes it. With four skipped and places 0 to 2 used, the
        // table needs at least seven designs that aren't captains.
        var designs = DesignTables.CharacterDesigns.All.Where(static design => !design.IsCaptain).Skip(4).ToList();
        QVMainCharacter Member(int at) => new()
        {
            CharacterDesignId = designs[at].CharacterDesignId, CharacterName = designs[at].CharacterDesignName,
            Level = 1
        };
        CrewMergeSceneController.mergingCharacter1 = Member(0);
        CrewMergeSceneController.mergingCharacter2 = Member(1);
        CrewMergeSceneController.MergedQVCharacter = Member(2);
        Templates.Current.Get("Scenes/CrewMergeScene").Make();
    }
}
