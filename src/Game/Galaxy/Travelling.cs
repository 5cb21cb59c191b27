namespace Quorvane.Game;

/// <summary>The place of a traveller on its journey. Times are in seconds.</summary>
public static class Travelling
{
    extension(ITraveller traveller)
    {
        public bool IsTraveling => traveller.NextStarSystemArrivalDate > SharedManager.CurrentTime();

        /// <summary>The seconds until the end of the whole journey; below 0 after it.</summary>
        public double NextStarSystemTravelTimeRemaining =>
            (traveller.NextStarSystemArrivalDate - SharedManager.CurrentTime()).TotalSeconds;

        /// <summary>The travel time of the whole journey.</summary>
        public double StarSystemTravelTime
        {
            get
            {
                var origin = traveller.OriginStarSystemId;
                var first = traveller.OriginNextStarSystemId;
                var end = traveller.DestinationStarSystemId;
                return first == end
                    ? traveller.SecondsBetween(origin, end)
                    : traveller.SecondsBetween(origin, first) + traveller.SecondsBetween(first, end);
            }
        }

        public double StarSystemTravelElapsedTime =>
            traveller.IsTraveling ? traveller.StarSystemTravelTime - traveller.NextStarSystemTravelTimeRemaining : 0;

        public List<int> FullTravelPath =>
            [.. traveller.FindWay(traveller.OriginStarSystemId, traveller.DestinationStarSystemId)
                .Select(static step => step.StarSystemId)];

        public void RecalculateFromStarSystemId() =>
            traveller.RecalculateFromStarSystemId(SharedManager.CurrentTime(), out _);

        /// <summary>Updates the stars between which the traveller is flying at that moment.</summary>
        public void RecalculateFromStarSystemId(DateTime now, out double elapsedTime)
        {
            var leg = new GalaxyPath(traveller).At(now);
            traveller.FromStarSystemId = leg.From;
            traveller.NextStarSystemId = leg.To;
            elapsedTime = leg.Elapsed;
        }

        private double SecondsBetween(int from, int to) =>
            traveller.FindWay(from, to) is { Count: > 0 } way ? way[^1].Seconds * traveller.Pace : 0;
    }
}
