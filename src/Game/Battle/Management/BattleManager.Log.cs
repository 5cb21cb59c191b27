using System.Globalization;
using System.Runtime.CompilerServices;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Past battles, the newest first.</summary>
public partial class BattleManager
{
    /// <summary>The key under which this device stores when the player last looked at the log.</summary>
    public const string LogSeen = "starlogLastSeenDate";

    private List<QVBattle> pvpBattles = [];
    private readonly List<QVBattle> missionBattles = [];
    private readonly Dictionary<int, QVBattle> engagementBattles = [];

    /// <summary>
    /// Raised when a list of battles has been read again; the first one also when an outcome has arrived.
    /// </summary>
    [NotCopied] public Signal PvPBattlesUpdateDel { get; } = new();
    [NotCopied] public Signal MissionBattlesUpdateDel { get; } = new();
    [NotCopied] public Signal EngagementBattlesUpdateDel { get; } = new();

    public int SuccessfulMissionBattlesCount => missionBattles.Count(HasWon);

    private static int OwnShipId => CurrentPlayer.Instance.Ship?.ShipId ?? 0;

    /// <param name="failed">Gets the signal of a list that didn't arrive, and why.</param>
    public void GetBattles(Action<Signal, QVServerMessage>? failed = null)
    {
        GetPvPBattles(LogLength, skip: 0, failure => failed?.Invoke(PvPBattlesUpdateDel, failure));
        GetMissionBattles(LogLength, skip: 0, failure => failed?.Invoke(MissionBattlesUpdateDel, failure));
        GetEngagementBattles(LogLength, skip: 0, failure => failed?.Invoke(EngagementBattlesUpdateDel, failure));
    }

    public void GetPvPBattles(int take, int skip, Action<QVServerMessage>? failed = null)
    {
        Fetch(Newest("/BattleService/ListPvPAndLLPvPBattles2", "/BattleService/ListPvPAndLLPvPBattles"), take, skip,
            battles =>
            {
                pvpBattles.Clear();
                battles.ForEach(Add);
                pvpBattles = [.. pvpBattles.OrderByDescending(static battle => battle.BattleDate)];
                PvPBattlesUpdateDel.Raise();
            }, failed);
    }

    public void GetMissionBattles(int take, int skip, Action<QVServerMessage>? failed = null) =>
        Fetch(Newest("/BattleService/ListMissionBattles2", "/BattleService/ListMissionBattles"), take, skip, battles =>
        {
            missionBattles.Clear();
            missionBattles.AddRange(battles);
            MissionBattlesUpdateDel.Raise();
        }, failed);

    public void GetEngagementBattles(int take, int skip, Action<QVServerMessage>? failed = null) =>
        Fetch("/BattleService/ListEngagementBattles", take, skip, battles =>
        {
            engagementBattles.Clear();
            battles.ForEach(battle => engagementBattles[battle.BattleId] = battle);
            EngagementBattlesUpdateDel.Raise();
        }, failed);

    /// <summary>Adds a battle that has just begun.</summary>
    public void AddMissionBattle(QVBattle battle) => missionBattles.Add(battle);

    public List<QVBattle> GetPvPBattleList() => [.. pvpBattles];
    public List<QVBattle> GetMissionBattleList() => [.. missionBattles];
    public List<QVBattle> GetEngagementBattleList() => [.. engagementBattles.Values];

    /// <summary>Attacks on the player that the player hasn't seen in the log yet.</summary>
    public List<QVBattle> GetUnseenStarlogBattles()
    {
        var text = Preferences.Current.GetString(LogSeen, XmlValues.OriginDate.FormatStringInvariantCulture());
        _ = DateTime.TryParse(text, CultureInfo.InvariantCulture, out var seen);
        return pvpBattles.FindAll(battle => battle.BattleEndDate > seen && battle.ReplayAvailable
            && battle.BattleType != BattleType.Friendly
            && battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Processing)
            && battle.DefendingUserId == CurrentPlayer.Instance.Id);
    }

    /// <summary>Marks the whole log as seen: only later battles are new.</summary>
    public static void MarkLogSeen()
    {
        Preferences.Current.SetString(LogSeen, SharedManager.CurrentTime().ToString(CultureInfo.InvariantCulture));
        Preferences.Current.Save();
    }

    /// <summary>Battles that have ended since a date, the newest first.</summary>
    public List<QVBattle> GetPvPBattlesFromDate(DateTime date, bool defendingOnly, int limit) => [.. pvpBattles
        .Where(battle => battle.ChallengeDesign == null && (!defendingOnly || battle.DefendingShipId == OwnShipId)
            && battle.BattleEndDate >= date)
        .OrderByDescending(static battle => battle.BattleDate).Take(limit)];

    public List<QVBattle> GetPvPBattlesByStartAndEndDate(DateTime start, DateTime end) =>
        pvpBattles.FindAll(battle => battle.BattleDate > start && battle.BattleDate < end);

    public void ParseBattleToCollection(string xml) => Add(QVObject.Deserialize<QVBattle>(xml));

    /// <summary>Moves the finished battle into the list of its kind.</summary>
    public void UpdateBattleData()
    {
        if (currentBattle is not { } battle) return;
        if (battle.IsOfMissions)
        {
            MoveToFront(missionBattles, battle);
            return;
        }
        switch (battle.BattleType)
        {
            case BattleType.Engagement: engagementBattles[battle.BattleId] = battle; return;
            case BattleType.PVP or BattleType.Friendly when RevengeQvBattle is { } avenged:
                battle.BattleType = BattleType.PVPRevenge;
                avenged.BattleType = BattleType.PVPLocked;
                break;
            case BattleType.PVP or BattleType.Friendly: battle.BattleType = BattleType.PVPLocked; break;
        }
        MoveToFront(pvpBattles, battle);
    }

    /// <summary>
    /// Puts the server's outcome of a battle into the log. A battle that isn't there yet was settled without this game:
    /// the player was attacked, or had left before the end.
    /// </summary>
    public static void UpdateOutcome(int battleId, OutcomeType outcome)
    {
        if (!HasInstance) return;
        var lines = Instance.pvpBattles.Concat(Instance.missionBattles).Concat(Instance.engagementBattles.Values)
            .Where(battle => battle.BattleId == battleId).ToList();
        foreach (var battle in lines)
        {
            battle.ServerOutcomeType = outcome;
            battle.OutcomeType = outcome;
        }
        if (lines.Count > 0)
        {
            Instance.PvPBattlesUpdateDel.Raise();
            return;
        }
        FetchUnknownBattles();
        // The answer to the player's own battle may still be on its way, with old trophies.
        UserManager.Instance.GetCurrentUser();
    }

    /// <summary>Fetches battles that were settled without this game, and what they have cost.</summary>
    internal static void FetchUnknownBattles()
    {
        Instance.GetPvPBattles(LogLength, skip: 0);
        ShipManager.Instance.RecountAfterBattle();
    }

    public void ClearBattleLogs()
    {
        pvpBattles.Clear();
        missionBattles.Clear();
        engagementBattles.Clear();
    }

    private void Fetch(string path, int take, int skip, Action<List<QVBattle>> apply, Action<QVServerMessage>? failed,
        [CallerMemberName] string action = "")
    {
        var battles = new List<QVBattle>();
        Call(path, action).With("take", take).With("skip", skip).With("clientDateTime", SharedManager.CurrentTime())
            .Token().Read<QVBattle>("Battle", battle =>
            {
                battle.isReplay = true;
                battles.Add(battle);
            })
            .Then(() => apply(battles)).Send(failure =>
            {
                if (failure != null) failed?.Invoke(failure);
            });
    }

    /// <summary>
    /// Adds a battle once, even if two lists with it arrive. Missions and engagements have lists of their own.
    /// </summary>
    private void Add(QVBattle battle)
    {
        battle.isReplay = true;
        if (battle.BattleType == BattleType.Engagement)
        {
            engagementBattles[battle.BattleId] = battle;
            return;
        }
        var list = battle.BattleType == BattleType.Mission ? missionBattles : pvpBattles;
        list.RemoveAll(known => known.BattleId == battle.BattleId);
        list.Add(battle);
    }

    private static void MoveToFront(List<QVBattle> list, QVBattle battle)
    {
        var place = list.FindIndex(known => known.BattleId == battle.BattleId);
        if (place >= 0) list.RemoveAt(place);
        list.Insert(0, battle);
    }

    private static bool HasWon(QVBattle battle) =>
        battle.AttackingShipId == OwnShipId && battle.OutcomeType == OutcomeType.AttackerWon;
}
