/*
 * Puts the research, training, ladder and task screens into known states so that they can be shown
 * with something in them. In the scenarios built on HomeScenario, Prepare changes the game's data
 * and Play opens the screen, and subclasses call the base first and add to it. The data is set
 * directly on the managers or parsed from short XML texts, the way is then the game's own menus.
 * Several scenarios rely on objects being there, such as an open ladder panel or a crew member
 * aboard, and fail without them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A laboratory with research under way.</summary>
public sealed class ResearchShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        ShipScenarios.Complete(ResearchDesignType.CollectAll);
        // The start lies 400 seconds back, so the research has visibly begun. The date is written
        // in the sortable format, which carries no time zone.
        ResearchManager.Instance.ParseResearch($"<Research ResearchId=\"9\" ResearchDesignId=\"16\" ResearchState=\"Researching\" ResearchStartDate=\"{SharedManager.CurrentTime().AddSeconds(-400):s}\" />");
        var lab = new SceneObject("Lab", canvas).Add<RoomMainEntity>();
        const int Laboratory = 14;
        lab.Room = new QVMainRoom { RoomDesignId = Laboratory };
        var panel = MenuPanelController.CreateMenuPanel("ResearchMenuPanel", canvas)!.Get<ResearchMenuPanel>()!;
        panel.Object.Active = true;
        // The room is assigned before ShowMenu, so the panel already has its laboratory when it is
        // shown.
        panel.selectedRoom = lab.Object;
        panel.ShowMenu();
    }
}

/// <summary>The captain in a gym.</summary>
public abstract class TrainingScenario : HomeScenario
{
    private const int Gym = 15;

    public override int Frames => 260;

    /// <summary>
    /// The first character aboard the player's ship. The ship must exist and have a crew, or this
    /// throws.
    /// </summary>
    protected static CharacterMainEntity Member => (CharacterMainEntity)Home.playerShipEntity!.characterEntities[0];

    protected override void Play()
    {
        // The room the member stands in is turned into a gym by its design number, so the member
        // need not be moved.
        Member.CurrentRoom!.Room!.RoomDesignId = Gym;
        Member.Character.HpImprovement = 12;
        Member.Character.RepairImprovement = 14;
    }
}

/// <summary>Training that costs minerals as well as gas.</summary>
public sealed class GymShown : TrainingScenario
{
    private const int SportsScience = 23001;

    /// <summary>
    /// The research is completed before the gym panel is made in Play.
    /// </summary>
    protected override void Prepare() => ResearchManager.Instance.ParseResearch(
        $"<Research ResearchDesignId=\"{SportsScience}\" ResearchState=\"Completed\" />");

    protected override void Play()
    {
        base.Play();
        var panel = MenuPanelController.CreateMenuPanel("GymMenuPanel", Home.GetMenuPanel())!.Get<GymMenuPanel>()!;
        panel.Object.Active = true;
        panel.selectedCrew = Member.Object;
        panel.ShowMenu();
        // Selects the first item whose cost has more than one part, since a single cost would not
        // show minerals beside gas.
        panel.SelectGymItem(panel.itemsList.GetAll<GymItem>().Find(static item => item.Design is { Cost.Count: > 1 })!);
    }
}

/// <summary>
/// The result is compared with the member prepared by the base: repair goes from 14 to 21, a gain
/// of 7, while HP stays at 12.
/// </summary>
public sealed class TrainingResultsShown : TrainingScenario
{
    protected override void Play()
    {
        base.Play();
        // The member and the training are static fields of the panel and are set before it opens.
        TrainingResultsMenuPanel.selectedCharacterEntity = Member;
        TrainingResultsMenuPanel.trainingDesign = TrainingManager.GetTrainingDesignById(4);
        TrainingResultsMenuPanel.OpenMenuWithResults(new QVMainCharacter
        {
            CharacterDesignId = Member.Character.CharacterDesignId, Level = 1, RepairImprovement = 21,
            HpImprovement = 12, Xp = 20
        }, xpOverride: false, endAction: null);
    }
}

/// <summary>One tab of the ladder, for a player who has done something.</summary>
public abstract class LadderScenario(LadderMenuTab tab) : HomeScenario
{
    /// <summary>
    /// Designs of two achievements: one with progress whose reward is still uncollected, and one
    /// already collected.
    /// </summary>
    private const int Reached = 7, Taken = 5;

    public override int Frames => 260;

    protected override void Prepare()
    {
        TaskManager.GetAllTasks().ForEach(static task => task.ProgressValue = 1);
        foreach (var record in AchievementManager.GetAchievementList())
        {
            if (record.AchievementDesignId is Reached or Taken) record.ProgressValue = 2;
            // Sets the flag on every record, so achievement 5 is the only one collected, whatever
            // the state was before.
            record.Collected = record.AchievementDesignId == Taken;
        }
    }

    protected override void Play() => Hud.OpenLadder(tab);
}

/// <summary>The collections before anything is chosen there.</summary>
public sealed class LadderCollections() : LadderScenario(LadderMenuTab.Starlog)
{
    /// <summary>
    /// The position of Collections in the panel's Page enum, counted from 0. It has to follow if
    /// the tabs are reordered.
    /// </summary>
    private const int CollectionsTab = 4;

    protected override void Play()
    {
        base.Play();
        // The base opens the log first. Going through ShowTab leads to the collections page
        // itself, while OpenTab would need one of its categories.
        MenuPanelController.GetOpenMenuPanelOfType<LadderMenuPanel>()!.ShowTab(CollectionsTab);
    }
}

public sealed class LadderStarlog() : LadderScenario(LadderMenuTab.Starlog);
public sealed class LadderCaptains() : LadderScenario(LadderMenuTab.TopCaptains);

public sealed class LadderCaptainsOfTheYear() : LadderScenario(LadderMenuTab.TopCaptainsSeasonal);

public sealed class LadderFleets() : LadderOfFinals(LadderMenuTab.TopAlliances);
public sealed class LadderFleetsOfTheYear() : LadderOfFinals(LadderMenuTab.TopAlliancesSeasonal);

/// <summary>
/// Shows three made-up fleets in a ladder list, for the current or the yearly ranking.
/// </summary>
public abstract class LadderOfFinals(LadderMenuTab tab) : LadderScenario(tab)
{
    private readonly bool isOfTheYear = tab == LadderMenuTab.TopAlliancesSeasonal;

    public override int Frames => 190;

    protected override void Prepare()
    {
        base.Prepare();
        SettingsManager.Instance.settings.TournamentFinalDuration = 30;
        // Matches the second fleet made in Play, so the player belongs to one in the middle of the
        // list.
        UserManager.Instance.user.AllianceId = 2;
    }

    protected override void Play()
    {
        base.Play();
        var panel = MenuPanelController.GetOpenMenuPanelOfType<LadderMenuPanel>()!;
        string[] names = ["Last Orders", "Friends of the Court", "Night Shift"];
        // The rows are handed over after a delay, once the base has opened the tab. Values fall
        // with the index: at 1 the fleet has number 2, place 2, 39 members and 8999 trophies.
        Motion.After(panel, 1, () => panel.fleetsList.Show(names.Select((name, at) =>
            new FoundFleet(new QVAlliance
            {
                AllianceId = at + 1, AllianceName = name,
                AllianceSpriteId = SpriteDesign.ByKey($"fleet.badge.{at + 1}")!.SpriteId, NumberOfMembers = 40 - at,
                Trophy = 9000 - at, Score = 700 - at, ChampionshipScore = 120_450 - at, DivisionDesignId = at + 1
            }, AllianceMenuPanel.Join, at + 1, isOfTheYear)).ToList()));
    }
}

public sealed class LadderTasks() : LadderScenario(LadderMenuTab.Tasks);
public sealed class LadderAchievements() : LadderScenario(LadderMenuTab.Achievements);

/// <summary>The last cards: badges that can be worn.</summary>
public sealed class LadderBadgesToWear() : LadderScenario(LadderMenuTab.Achievements)
{
    protected override void Prepare()
    {
        base.Prepare();
        // Adds to what the base collected and takes nothing away. A record without a design, or
        // with both sprites 0, stays as it was.
        foreach (var record in AchievementManager.GetAchievementList())
            record.Collected |= record.AchievementDesign is { RibbonSpriteId: not 0 } or { SpriteId: not 0 };
    }

    protected override void Play()
    {
        base.Play();
        var panel = MenuPanelController.GetOpenMenuPanelOfType<LadderMenuPanel>()!;
        // First throws if no card has a running use button, so this depends on the badges
        // collected in Prepare.
        Motion.After(panel, 2, () => panel.Object.GetAll<AchievementsMenuItem>()
            .First(static card => card.useButton.IsRunning).Object.GetAbove<ScrollArea>()!.VerticalPosition = 0);
    }
}

public sealed class LadderCrew() : LadderScenario(LadderMenuTab.CrewCategory);
public sealed class LadderBadges() : LadderScenario(LadderMenuTab.BadgesCategory);

/// <summary>One of them is the player's.</summary>
public sealed class LadderSkins() : LadderScenario(LadderMenuTab.SkinsCategory)
{
    protected override void Prepare()
    {
        base.Prepare();
        // The skin carries the player's own user number, which makes it count as theirs.
        UserManager.Instance.ParseUserSkin(
            $"<UserSkin UserSkinId=\"1\" UserId=\"{UserManager.Instance.user.Id}\" SkinSetId=\"25002\" />");
    }
}

/// <summary>A task was done, and the daily box is open.</summary>
public sealed class TaskDone : HomeScenario
{
    private const int UnderConstruction = 4;

    public override int Frames => 420;

    protected override void Play()
    {
        var task = TaskManager.GetTaskByTaskDesignId(UnderConstruction)!;
        // The number and begin date of the existing task are repeated, so the parsed record
        // describes that same task with a progress of 1.
        TaskManager.Instance.ParseTasks($"<Tasks><Task TaskId=\"{task.TaskId}\" TaskDesignId=\"{UnderConstruction}\" ProgressValue=\"1\" BeginDate=\"{task.BeginDate:s}\" /></Tasks>");
        World.Current.Find<DailyRewardBoxBehavior>()!.BoxClicked();
    }
}
