/*
 * Keeps the state of a star system and derives from it what battles and shipbuilding need. The
 * garrison and the building queue arrive as strings and are parsed on first need. Penalties are
 * filtered to the active ones of the current player's fleet, and the checks for attacks in the
 * other half of the class build on these and on the ship capacity.
 */
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The changing state of a star system: its owner, garrison, penalties and buildings.</summary>
public partial class StarSystemDetail : QVObject
{
    private Meaning<List<ShipGarrisonInfo>> garrison;
    private Queue<ShipBuild>? queue;

    public int StarSystemDetailId { get; set; }
    public int StarSystemId { get; set; }
    public int? OwnerId { get; set; }
    public StarSystemOwnerType OwnerType { get; set; }
    [XmlName("OwnerIconSpriteId")] public int? ServerOwnerIconSpriteId { get; set; }
    public string OwnerName { get; set; } = "";
    public DateTime EngagementCooldownEndDate { get; set; } = new(2000, 1, 1);
    public DateTime ImmunityEndDate { get; set; } = new(2000, 1, 1);
    /// <summary>
    /// The start of the build at the head of the queue. If that takes 600 seconds and began 200
    /// seconds ago, ShipManufactureTimeRemaining gives 400.
    /// </summary>
    public DateTime ShipManufactureStartDate { get; set; } = new(2000, 1, 1);
    public string ShipGarrisonString { get; set; } = "";

    /// <summary>The ships to build next: ids of ship builds with quantities.</summary>
    public string? ShipManufactureString { get; set; }
    public DateTime LastConqueredDate { get; set; }
    public List<StarSystemInfrastructure> StarSystemInfrastructures { get; set; } = [];
    public List<FleetStarSystemPenalty>? FleetStarSystemPenalties { get; set; } = [];
    public string ShipGarrisonInfoString { get; set; } = "";

    /// <summary>
    /// The strengths of the guards that the strongest force would meet, in the order in which they come.
    /// </summary>
    public List<int> GuardPowers { get; set; } = [];

    [NotXml]
    public int OwnerIconSpriteId
    {
        // Zero and null both stand for no icon: null reads as 0, and setting 0 stores null.
        get => ServerOwnerIconSpriteId ?? 0;
        set => ServerOwnerIconSpriteId = value == 0 ? null : value;
    }

    public SpriteDesign? OwnerIconSprite => Designs.Find<SpriteDesign>(OwnerIconSpriteId);

    /// <summary>
    /// Empty text and the JSON value null both give an empty list. Malformed JSON throws.
    /// </summary>
    public List<ShipGarrisonInfo> ShipGarrisonList => garrison.Of(ShipGarrisonInfoString,
        static text => string.IsNullOrEmpty(text)
            ? []
            : JsonSerializer.Deserialize<List<ShipGarrisonInfo>>(text, Json.Lenient) ?? [])!;

    [NotXml]
    public Queue<ShipBuild> ShipManufactureQueue
    {
        // Parsed once and then kept. A later change to ShipManufactureString isn't seen, and
        // changes made to the queue itself don't reach the string.
        get => queue ??= new Queue<ShipBuild>(ShipBuild.ParseManufactureStrings(ShipManufactureString));
        set
        {
            // Assigning a queue is the way to keep both forms equal, as it also rewrites the
            // string.
            queue = value;
            ShipManufactureString = string.Join('|', value.Select(static b => b.ToStringFormat()));
        }
    }

    public ShipBuild? ManufactureShipBuild => ShipManufactureQueue.TryPeek(out var first) ? first : null;

    /// <summary>The seconds until the next ship is built; negative once the time has passed.</summary>
    public double ShipManufactureTimeRemaining => ManufactureShipBuild is { } first
        ? (first.shipBuildDesign?.BuildTime ?? 0) - (Clock.Current.Utc - ShipManufactureStartDate).TotalSeconds : 0;

    /// <summary>
    /// The first match in list order, or null. AttackObstacle uses its end date.
    /// </summary>
    public FleetStarSystemPenalty? CooldownPenalty => OwnPenalties(PenaltyType.Cooldown).FirstOrDefault();

    /// <summary>The fleet's largest penalty on costs.</summary>
    public FleetStarSystemPenalty? CostPenalty =>
        OwnPenalties(PenaltyType.CostPenalty).MaxBy(static p => p.PenaltyArgument);

    /// <summary>
    /// Buildings whose design isn't found are left out, since null equals no reward type.
    /// </summary>
    public List<StarSystemInfrastructure> GetAllStarSystemInfrastructuresByRewardType(
        InfrastructureRewardType rewardType) =>
            StarSystemInfrastructures.Where(i => i.Design?.InfrastructureRewardType == rewardType).ToList();

    /// <summary>
    /// Zero without such buildings; a star owned by a fleet then gets no guards from
    /// DefendingGuards.
    /// </summary>
    public int GetStarSystemShipCapacity() =>
        GetAllStarSystemInfrastructuresByRewardType(InfrastructureRewardType.ShipCapacity)
            .Sum(static i => i.CalculatedRewardQuantity);

    /// <summary>
    /// Takes over only penalties and dates. Owner, garrison and queue stay, and the list of
    /// penalties is then shared by both objects.
    /// </summary>
    public void UpdateNewPenaltiesData(StarSystemDetail newStarSystemDetail)
    {
        FleetStarSystemPenalties = newStarSystemDetail.FleetStarSystemPenalties;
        EngagementCooldownEndDate = newStarSystemDetail.EngagementCooldownEndDate;
        ImmunityEndDate = newStarSystemDetail.ImmunityEndDate;
        ShipManufactureStartDate = newStarSystemDetail.ShipManufactureStartDate;
    }

    /// <summary>
    /// A null list counts as empty. The filter runs when the result is enumerated, so it uses the
    /// player's fleet at that time.
    /// </summary>
    private IEnumerable<FleetStarSystemPenalty> OwnPenalties(PenaltyType type) =>
        (FleetStarSystemPenalties ?? [])
            .Where(p => p.AllianceId == CurrentPlayer.Instance.AllianceId && p.PenaltyType == type && p.IsActive);
}
