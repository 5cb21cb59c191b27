/*
 * Begins, cancels and hurries research. Begin checks the laboratory and the design, takes the
 * price and saves a running record. Cancel, Rush and Boost find theirs through Named, which first
 * does what is due, so they must look at the state again before they charge or refund anything.
 * Rush and Boost leave the ending to Researches.Complete, which also improves the items concerned.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The laboratory: it researches one thing at a time.</summary>
internal static class ResearchActions
{
    [Action("/ResearchService/AddResearch", Right = nameof(AlliancePermissions.canResearch))]
    public static Reply Begin(Ask ask)
    {
        var ship = ask.Ship;
        var design =
            Designs.Find<ResearchDesign>(ask.Int("researchDesignId")) ?? throw new Refusal("This research is unknown.");
        Refusal.If(ResearchManager.ResearchObstacle);
        // The best research room counts, even while it is being upgraded. Rooms of levels 2 and 5
        // give 5; with no such room DefaultIfEmpty gives 0, which the next check refuses.
        var level = ship.QVMainRooms.Where(static room => room.RoomType == RoomType.Research
                && room.RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading)
            .Select(static room => room.Level).DefaultIfEmpty().Max();
        // The mask holds one bit for each ship type that may do this research. A ship without a
        // design gives 0, which matches no mask. All this is checked before payment.
        if (level < 1 || !ResearchManager.AvailableForResearch(design, level)
                || (design.AvailabilityMask & (int)(ship.ShipDesign?.ShipType ?? 0)) == 0)
            throw new Refusal("Requirements not met.");
        if (design.Cost is { } cost) ask.Pay([cost]);
        // A record that the player already has for this design is used again, so that the list
        // doesn't hold two for the same research.
        var research = ResearchManager.GetResearch(design.ResearchDesignId);
        if (research == null)
        {
            research = new QVResearch { ResearchDesignId = design.ResearchDesignId };
            ask.Researches.Add(research);
        }
        research.ShipId = ship.ShipId;
        research.ResearchStartDate = ask.Now;
        research.ResearchState = ResearchState.Researching;
        ask.Save(research);
        return new Reply { research };
    }

    /// <summary>Ends research early. Half of the price comes back.</summary>
    [Action("/ResearchService/CancelResearch", Right = nameof(AlliancePermissions.canResearch))]
    public static Reply Cancel(Ask ask)
    {
        var research = Named(ask);
        if (research.ResearchState != ResearchState.Researching)
            throw new Refusal("This research is already finished.");
        ask.World.Delete<QVResearch>(ask.PlayerId, research.ResearchId);
        // It must leave the list too: Researches.Ends goes through this list and would still
        // complete it.
        ask.Researches.Remove(research);
        var reply = new Reply();
        if (research.ResearchDesign?.Cost is { } cost)
            reply.Add(ask.Give(new QVResourceGroup(cost) { quantity = Prices.Refund(cost.quantity) }));
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>
    /// Finishes research at once. If it is already finished, it costs nothing: this is a second click, or the end came
    /// first.
    /// </summary>
    [Action("/ResearchService/SpeedUpResearchUsingCredits", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Rush(Ask ask)
    {
        var research = Named(ask);
        if (research.ResearchState != ResearchState.Researching) return Answer(ask, research);
        // The price comes from the time that is left, so it is worked out before Complete, which
        // moves the start back until none is left.
        ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(research.ResearchTimeRemaining, Haste.Research));
        Researches.Complete(ask, research);
        return Answer(ask, research);
    }

    [Action("/ResearchService/SpeedUpResearchUsingBoostGauge", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Boost(Ask ask)
    {
        var research = Named(ask);
        if (research.ResearchState != ResearchState.Researching) return Answer(ask, research);
        var left = research.ResearchTimeRemaining;
        var used = ask.SpendBoost(left);
        // Time is saved by moving the start back. With 600 seconds left and 200 used, the research
        // runs on for 400.
        research.ResearchStartDate = research.ResearchStartDate.AddSeconds(-used);
        // A rest within the grace counts as finished, just as it does when research ends by itself
        // in Researches.Ends.
        if (left - used <= Due.Grace) Researches.Complete(ask, research);
        else ask.Save(research);
        return Answer(ask, research);
    }

    /// <summary>
    /// Finds the research that the request names, among the player's own only, after completing
    /// what has run out.
    /// </summary>
    private static QVResearch Named(Ask ask)
    {
        ask.DoWhatIsDue();
        return ask.Researches.Find(research => research.ResearchId == ask.Int("researchId"))
            ?? throw new Refusal("This isn't yours.");
    }

    /// <summary>The reply about research, with the stacks of what can be built now.</summary>
    private static Reply Answer(Ask ask, QVResearch research) =>
        new Reply { research, ask.Player }.Add(Researches.BringStacks(ask, research));
}
