using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The lists of what a player owns: each by a call of its own, or all at once.</summary>
internal static class PlayerListActions
{
    /// <summary>A list of the player's records.</summary>
    /// <param name="Path">The call that asks for this list alone; empty if that call has an answer of its own.</param>
    /// <param name="IsLoose">The records have no element around them in the reply that holds all lists.</param>
    /// <param name="Wanted">Which of the records are sent; all if it isn't given.</param>
    private sealed record List(string Path, string Element, string Kind, bool IsLoose = false,
        Func<string, bool>? Wanted = null)
    {
        public IEnumerable<string> Of(Ask ask) => Kind switch
        {
            "Situation" => Texts(Situations.Of(ask)),
            "StarSystemDetail" => Texts(Systems.All(ask)),
            "StarSystemMarker" => Texts(Markers.RenewAndList(ask)),
            "UserMarker" => Texts(Markers.TidyOwn(ask, Markers.RenewAndList(ask))),
            // The game keeps this order among equals. Tasks that only large ships get pay the most, so they come first.
            "Task" => Texts(ask.Tasks.OrderByDescending(static task => task.TaskDesign?.MinShipLevel)),
            _ => ask.World.Texts(ask.PlayerId, Kind).Where(Wanted ?? (static _ => true)),
        };

        private static IEnumerable<string> Texts(IEnumerable<QVObject> records) =>
            records.Select(static record => record.Serialize());
    }

    /// <summary>All lists, in the order in which the game needs them.</summary>
    private static readonly List[] Lists =
    [
        new("", "Achievements", "Achievement"),
        new("/ResearchService/ListAllResearches", "Researches", "Research"),
        new("/MessageService/ListImportantMessagesForUser", "Messages", "Message", Wanted: Messages.IsImportant),
        new("/GalaxyService/ListUserStarSystems", "UserStarSystems", "UserStarSystem"),
        new("/GalaxyService/ListStarSystemDetails", "StarSystemDetails", "StarSystemDetail"),
        new("/GalaxyService/ListStarSystemMarkersAndUserMarkers", "StarSystemMarkers", "StarSystemMarker"),
        new("/GalaxyService/ListStarSystemMarkersAndUserMarkers", "UserMarkers", "UserMarker"),
        new("", "Tasks", "Task"),
        new("/MissionService/ListCompletedMissionEvents", "MissionEvents", "MissionEvent", IsLoose: true),
        new("/SituationService/ListSituations", "Situations", "Situation"),
        new("/UserService/ListUserSkins", "UserSkins", "UserSkin"),
        new("/AllianceService/ListUserInfrastructureCollection", "UserInfrastructureCollections",
            "UserInfrastructureCollection"),
        new("", "UserWishlists", "UserWishlist"),
        new("", "Items", "Item", IsLoose: true),
        new("/CharacterService/ListAllCharactersOfUser", "Characters", "Character"),
        new("", "Rooms", "Room"),
    ];

    public static IEnumerable<string> Paths =>
        Lists.Select(static list => list.Path).Where(static path => path.Length > 0).Distinct();

    public static Reply One(Ask ask, string path)
    {
        var reply = new Reply();
        foreach (var list in Lists.Where(list => list.Path == path)) reply.Add(list.Element, list.Of(ask));
        return reply;
    }

    [Action("/UserService/ListAllUserDataFirst")]
    [Action("/UserService/ListAllUserDataFirst2")]
    public static Reply All(Ask ask)
    {
        if (ask.Int("userId") != ask.PlayerId) throw new Refusal("This isn't yours.");
        if (ask.ShipOrNull != null)   // reading the ship settles what was due aboard
        {
            Ammunition.RenewStacks(ask);
            AchievementProgressions.Recount(ask);
        }
        var reply = new Reply();
        // fleet tasks come first: they show which of the player's tasks are done
        reply.Add("AllianceTasks", ask.FleetTasks);
        foreach (var list in Lists) reply.Add(list.IsLoose ? "" : list.Element, list.Of(ask));
        ask.ToReport.Clear();   // the lists hold all changes, which would be sent twice
        return reply;
    }
}
