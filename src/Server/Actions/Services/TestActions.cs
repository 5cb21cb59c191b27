using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lets tests, and players of a test world, begin in the middle.</summary>
internal static class TestActions
{
    /// <summary>Gives rewards, as "item:70x3|gas:500|research:156".</summary>
    [Action("/TestService/Give")]
    public static Reply Give(Ask ask)
    {
        if (!ask.Options.Tests) throw new Refusal("This action is unknown.");
        var reply = new Reply();
        foreach (var reward in SharedManager.ParseRewardStrings(ask.Text("rewards")))
        {
            if (reward.resourceType == CurrencyType.Research)
                ask.Save(new QVResearch { ResearchDesignId = reward.resourceId, ShipId = ask.Ship.ShipId, ResearchState = ResearchState.Completed, ResearchStartDate = ask.Now });
            else Gifts.Give(ask, reward, reply);
        }
        return reply;
    }
}
