using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Owners and buildings of the stars. Each star has one record at most, for all players.</summary>
internal static class Systems
{
    /// <summary>The lowest level of stars that fleets can fight over.</summary>
    private const int FirstContestedLevel = 3;

    /// <summary>The stars of beginners are never fought over.</summary>
    private static readonly DateTime Peace = new(2090, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// All stars. Only those that players have changed are kept: a map from somebody else leaves nothing behind.
    /// </summary>
    public static IEnumerable<StarSystemDetail> All(Ask ask)
    {
        var known = ask.World.All<StarSystemDetail>(World.Shared).ToDictionary(static detail => detail.StarSystemId);
        return Designs.All<StarSystemDesign>()
            .Select(star => BringUpToDate(known.GetValueOrDefault(star.StarSystemId) ?? New(star), star));
    }

    public static StarSystemDetail Of(Ask ask, int starSystemId) =>
        All(ask).FirstOrDefault(detail => detail.StarSystemId == starSystemId)
        ?? throw new Refusal("This star system is unknown.");

    /// <summary>A fleet's stars. Code that changes one has to save it.</summary>
    public static List<StarSystemDetail> Owned(Ask ask, int fleet) =>
        [.. All(ask).Where(detail => detail.OwnerType == StarSystemOwnerType.Alliance && detail.OwnerId == fleet)];

    /// <summary>Gives a star to a fleet, whose name and badge are shown there from now on.</summary>
    public static void GiveTo(StarSystemDetail detail, QVAlliance? fleet)
    {
        detail.OwnerType = fleet == null ? StarSystemOwnerType.None : StarSystemOwnerType.Alliance;
        detail.OwnerId = fleet?.AllianceId;
        detail.OwnerName = fleet?.AllianceName ?? "";
        detail.OwnerIconSpriteId = fleet?.AllianceSpriteId ?? 0;
    }

    /// <summary>Frees a star whose fleet no longer exists.</summary>
    public static void Free(Ask ask, StarSystemDetail detail)
    {
        GiveTo(detail, fleet: null);
        SaveAndTell(ask, detail);
    }

    /// <summary>Adds the guards to a star that can be attacked, as they stand now.</summary>
    public static void ShowGuards(Ask ask, StarSystemDetail detail)
    {
        if (GalaxyManager.GetStarSystemDesignById(detail.StarSystemId) is { ShipLevel: >= FirstContestedLevel } star)
            Wars.ShowGuards(ask, star, detail);
    }

    /// <summary>Saves a star that fleets have changed; the maps of all players show it.</summary>
    public static void SaveAndTell(Ask ask, StarSystemDetail detail)
    {
        ShowGuards(ask, detail);
        Save(ask, detail);
        ask.TellChange(ChannelNames.All, list: "", detail);
    }

    private static void Save(Ask ask, StarSystemDetail detail) => ask.World.Save(World.Shared, detail);

    /// <summary>
    /// A star that nobody has changed. Its record will have the star's own number, below those that older worlds have
    /// assigned: a call that looks at a star several times still gets one record.
    /// </summary>
    private static StarSystemDetail New(StarSystemDesign star) =>
        new() { StarSystemDetailId = -star.StarSystemId, StarSystemId = star.StarSystemId };

    /// <summary>
    /// Adds to a star's record what the world has added since: the record only keeps what players changed.
    /// </summary>
    private static StarSystemDetail BringUpToDate(StarSystemDetail detail, StarSystemDesign star)
    {
        if (star.ShipLevel < FirstContestedLevel) detail.ImmunityEndDate = Peace;
        else if (detail.ImmunityEndDate == Peace) detail.ImmunityEndDate = XmlValues.OriginDate;
        detail.StarSystemInfrastructures =
        [
            .. from building in Designs.All<StarSystemInfrastructureDesign>()
               where building.StarSystemId == star.StarSystemId
               let id = building.StarSystemInfrastructureDesignId
               select detail.StarSystemInfrastructures.Find(known => known.StarSystemInfrastructureDesignId == id)
                   ?? new StarSystemInfrastructure
                   {
                       StarSystemInfrastructureId = id, StarSystemInfrastructureDesignId = id,
                       StarSystemId = star.StarSystemId
                   },
        ];
        return detail;
    }
}
