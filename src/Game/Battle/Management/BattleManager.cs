using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's battles, present and past, and all calls about them.</summary>
public partial class BattleManager : SingletonManager<BattleManager>
{
    private const int LogLength = 25;

    /// <summary>The player has turned down the battle on offer: replies that still arrive are dropped.</summary>
    public bool battleRejected { get; set; }

    /// <summary>How often all battles were forgotten. Answers to earlier requests are dropped.</summary>
    internal int timesCleared { get; private set; }

    /// <summary>The battle that is being prepared, fought or watched, or has just ended.</summary>
    public QVBattle? currentBattle { get; set; }
    public BattleReport? currentBattleReport { get; set; }

    /// <summary>The step of a mission to which the current battle belongs.</summary>
    public QVMissionEvent? missionEvent { get; set; }

    /// <summary>The item that the player has chosen for the next battle.</summary>
    public QVItem? selectedBattleItem { get; set; }

    /// <summary>The battle whose replay is shown; 0 for none.</summary>
    [PerSession] public static partial int replayId { get; set; }

    /// <summary>The player who has shared the replay that is shown.</summary>
    [PerSession] public static partial int replayViewerUserId { get; set; }

    /// <summary>The ship of a developer's test battle.</summary>
    [PerSession] public static partial int forceTargetShipId { get; set; }

    /// <summary>The chance in percent that a search finds a tournament battle.</summary>
    [PerSession] public static partial int starChance { get; set; }

    /// <summary>The lost defence that the next battle avenges.</summary>
    [PerSession] public static partial QVBattle? RevengeQvBattle { get; set; }

    /// <summary>The fleet that the next raid attacks.</summary>
    [PerSession] public static partial QVAlliance? RaidedQvAlliance { get; set; }

    /// <summary>The opponent of the next friendly battle.</summary>
    [PerSession] public static partial int friendUserId { get; set; }

    /// <summary>A battle that the last login found unfinished; it runs once more.</summary>
    [PerSession] public static partial QVBattle? unfinalizedBattle { get; set; }

    /// <summary>Kept for its name; the game doesn't use it.</summary>
    [PerSession] public static partial bool displayBattle { get; set; }

    /// <summary>
    /// The number of tournament searches, which tournament battles lower again, and the player's stars at the start of
    /// the day. Tournament searches use both.
    /// </summary>
    [PerSession] public static partial int starBattleSearches { get; set; }
    [PerSession] public static partial int starBattleBaseSearchValue { get; set; }

    [PerSession(Start = BattleType.PVP)] public static partial BattleType currentBattleType { get; set; }

    /// <summary>The player has left a search: later answers are dropped.</summary>
    [PerSession] public static partial bool runAwayClicked { get; set; }

    /// <summary>A battle that was cut off resumes at the next start.</summary>
    public static bool IsResuming => unfinalizedBattle != null;

    /// <summary>The date of the battle whose replay is shown; null if there is none.</summary>
    public static DateTime? ReplayDate => replayId != 0 && HasInstance ? Instance.currentBattle?.BattleDate : null;

    public bool HasUsableSelectedBattleItem =>
        selectedBattleItem is { ItemDesignId: > 0, QuantityAvailable: > 0, ItemDesign: not null };

    /// <summary>Forgets which kind of battle was to come next.</summary>
    public static void ClearBattleStaticData()
    {
        replayId = 0;
        forceTargetShipId = 0;
        starChance = 0;
        friendUserId = 0;
        replayViewerUserId = 0;
        RevengeQvBattle = null;
        RaidedQvAlliance = null;
    }

    /// <summary>Forgets the ships with their changes. They are read from the battle again.</summary>
    public void ClearShipReferences()
    {
        if (currentBattle is not { } battle) return;
        battle.AttackingQvUser = null;
        battle.DefendingQvUser = null;
        battle.AttackingQVShip = null;
        battle.DefendingQVShip = null;
    }

    /// <summary>Forgets the battle, so that the pictures of both hulls can be freed.</summary>
    public void ClearBattleData()
    {
        MissionManager.Instance.ClearMissionEvents();
        foreach (var hull in new[] { currentBattle?.AttackingShipDesign, currentBattle?.DefendingShipDesign })
        {
            if (hull?.ExteriorSprite?.ImageQvFile is { } file) file.ShouldPersistTextureData = false;
        }
        currentBattle = null;
        missionEvent = null;
        currentBattleReport = null;
        unfinalizedBattle = null;
        timesCleared++;
    }

    /// <summary>
    /// The chance to dodge in percent. Each further point of dodge helps less, and the smaller the base, the less it
    /// helps. With a base of 0 every point counts.
    /// </summary>
    public static double DodgeFormula(double totalDodge, double @base) =>
        @base == 0 ? totalDodge : Math.Floor((1 - Math.Exp(totalDodge / 100 * Math.Log(Math.Max(@base, 0.1)))) * 100);

    public int GetSelectedBattleItemDesignIdOrZero() =>
        HasUsableSelectedBattleItem ? selectedBattleItem!.ItemDesignId : 0;

    public override void ClearData()
    {
        ClearBattleLogs();
        ClearBattleStaticData();
    }

    /// <summary>
    /// Forgets the chosen item if the ship doesn't have it, for example after another player's login.
    /// </summary>
    public override void PlayerDataArrived()
    {
        if (selectedBattleItem is { } chosen)
            selectedBattleItem = ShipManager.Instance.PlayerShip?.GetItemByItemId(chosen.ItemId);
    }

    /// <summary>Chooses the name of an action. Servers that can send battles packed have newer ones.</summary>
    private static string Newest(string newest, string older) =>
        FeatureManager.finalizeBattleCompression ? newest : older;
}
