namespace Quorvane.Game;

/// <summary>The place of a traveller on its journey. Times are in seconds.</summary>
public static class Traveling
{
    extension(ITraveler traveler)
    {
        public bool IsTraveling => traveler.NextStarSystemArrivalDate > SharedManager.CurrentTime();

        /// <summary>The seconds until the end of the whole journey; below 0 after it.</summary>
        public double NextStarSystemTravelTimeRemaining =>
            (traveler.NextStarSystemArrivalDate - SharedManager.CurrentTime()).TotalSeconds;

        /// <summary>The travel time of the whole journey.</summary>
        public double StarSystemTravelTime
        {
            get
            {
                var origin = traveler.OriginStarSystemId;
                var first = traveler.OriginNextStarSystemId;
                var end = traveler.DestinationStarSystemId;
                return first == end
                    ? traveler.SecondsBetween(origin, end)
                    : traveler.SecondsBetween(origin, first) + traveler.SecondsBetween(first, end);
            }
        }

        public double StarSystemTravelElapsedTime =>
            traveler.IsTraveling ? traveler.StarSystemTravelTime - traveler.NextStarSystemTravelTimeRemaining : 0;

        public List<int> FullTravelPath =>
            [.. traveler.FindPath(traveler.OriginStarSystemId, traveler.DestinationStarSystemId)
                .Select(static step => step.StarSystemId)];

        public void RecalculateFromStarSystemId() =>
            traveler.RecalculateFromStarSystemId(SharedManager.CurrentTime(), out _);

        /// <summary>Updates the stars between which the traveller is flying at that moment.</summary>
        public void RecalculateFromStarSystemId(DateTime now, out double elapsedTime)
        {
            var leg = new GalaxyPath(traveler).At(now);
            traveler.FromStarSystemId = leg.From;
            traveler.NextStarSystemId = leg.To;
            elapsedTime = leg.Elapsed;
        }

        private double SecondsBetween(int from, int to) =>
            traveler.FindPath(from, to) is { Count: > 0 } path ? path[^1].Seconds * traveler.Pace : 0;
    }
}
