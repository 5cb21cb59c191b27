using System.Xml.Linq;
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

    /// <summary>The asker's ship, or what a captain flies, against one of the server's captains. Nothing of it is booked.</summary>
    [Action("/TestService/Fight")]
    public static Reply Fight(Ask ask)
    {
        if (!ask.Options.Tests) throw new Refusal("This action is unknown.");
        const int EnemyId = 900_001;
        var folder = Path.Combine(ask.Options.Content, "world");
        var (captains, file) = (new Captains(folder), XElement.Load(Path.Combine(folder, "captains.xml")));
        var (own, name) = (ask.Text("own", ""), ask.Text("captain", "Dot"));
        var battle = captains.Fight(own.Length > 0 ? own : name, name, ask.Int("seed", 7), ask.Now);
        battle.BattleId = 0;
        (battle.AttackingShipId, battle.AttackingUserId) = (ask.Ship.ShipId, ask.PlayerId);
        (battle.DefendingShipId, battle.DefendingUserId) = (EnemyId, EnemyId);
        battle.AttackingUserXml = ask.Player.Serialize();
        battle.DefendingShipXml = ShipOf(name, EnemyId, EnemyId);
        battle.DefendingUserXml = new QVUser { Id = EnemyId, Name = name, CaptainCharacterDesignId = World.Number(captains.Find(name), "CaptainCharacterDesignId") }.Serialize();
        // The hull has been mending itself since it was last written down.
        (ask.Ship.Hp, ask.Ship.UpdateDate) = (ask.Ship.HpAt(ask.Now), ask.Now);
        if (own.Length > 0) battle.AttackingShipXml = ShipOf(own, ask.Ship.ShipId, ask.PlayerId);
        else (battle.AttackingShipXml, battle.AttackingShipDesignId) = (ask.Ship.Serialize(), ask.Ship.ShipDesignId);
        battle.AttackerWinRewardsString = "mineral:200|gas:63|xp:12";
        battle.AttackerLoseRewardsString = "mineral:62|gas:20";
        (battle.WinTrophyResult, battle.LoseTrophyResult) = (10, 4);
        return new Reply("Fight") { battle };

        string ShipOf(string captain, int shipId, int userId)
        {
            var ship = captains.ShipOf(file.Elements("Captain").First(each => (string?)each.Attribute("Name") == captain), shipId);
            ship.SetAttributeValue("UserId", userId);
            return ship.ToString(SaveOptions.DisableFormatting);
        }
    }
}
