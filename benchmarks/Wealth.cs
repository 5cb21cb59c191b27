/*
 * Counts what a group of players and their fleet own, so that two such counts can show whether
 * something came from nothing. The constructor goes through the players, their market offers and
 * the fleet, and the Add methods break everything down into named amounts, each with a range of
 * worth. The same good has the same name wherever it lies, so moving it between these places or
 * players changes no total. GrownSince is called on the later count and gets the earlier one.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Everything that some players have between them: aboard, in rooms, queues, letters and offers, on their crew, and in
/// the fleet.
/// </summary>
internal sealed class Wealth
{
    /// <summary>
    /// The least and the most Vorazir that one piece is worth. What can't be bought may be worth anything.
    /// </summary>
    private sealed record Price(double Min, double Max);

    /// <summary>The more gas somebody buys at once, the less is paid for it.</summary>
    private static readonly Price Resource = new(0.001, 0.02), Vorazir = new(1, 1), Unknown = new(0, double.MaxValue);

    /// <summary>
    /// The name is the key. Counts under one name add up, while the price is that of the latest
    /// addition.
    /// </summary>
    private readonly Dictionary<string, (long Count, Price Price)> goods = [];

    public Wealth(Ask ask, IEnumerable<int> players, int fleet)
    {
        // A fleet that is gone has no starbase any more.
        foreach (var player in players.Where(player => ask.World.User(player) != null))
            ask.Of(player).RunAs(() => Add(ask.Of(player)));
        // Offers are stored under the market's owner, not the seller, so the players' own goods on
        // sale have to be picked out here.
        foreach (var offer in ask.World.All<Offer>(Market.Owner(ask)).Where(offer => players.Contains(offer.SellerId)))
            RewardText.Read(offer.Goods).ForEach(Add);
        if (ask.World.Find<QVAlliance>(Server.World.OfFleet(fleet), fleet) is { } alliance)
            Add("Vorazir", alliance.Credits, Vorazir);
    }

    /// <summary>What has grown, if everything that has shrunk can't have paid for it; otherwise nothing.</summary>
    public string GrownSince(Wealth before)
    {
        var changes = goods.Keys.Union(before.goods.Keys).Select(name =>
        {
            // A good missing on one side gives a count of 0 and no price, so the price comes from
            // the side that has it.
            var (now, then) = (goods.GetValueOrDefault(name), before.goods.GetValueOrDefault(name));
            return (Name: name, More: now.Count - then.Count, Price: now.Price ?? then.Price);
        }).Where(static change => change.More != 0).ToList();
        var gains = changes.FindAll(static change => change.More > 0);
        var paid = changes.Where(static change => change.More < 0)
            .Sum(static change => -change.More * change.Price.Max);
        // Losses count at their highest worth and gains at their lowest, so only a sure surplus is
        // reported. For 100 lost Vorazir, 100,000 gas at 0.001 each is covered, but 100,001 is
        // not. One lost piece of unknown price covers practically any gain. If nothing of worth
        // was lost, any gain is reported, even one whose lowest worth is 0.
        return gains.Count > 0 && (paid == 0 || gains.Sum(static gain => gain.More * gain.Price.Min) > paid)
            ? string.Join(", ", gains.Select(static gain => $"{gain.More} {gain.Name}"))
            : "";
    }

    private bool Add(Ask ask)
    {
        var (player, ship) = (ask.Player, ask.Ship);
        // A starbase keeps its supplies in the same field in which a player has Vorazir.
        if (ask.IsStarbase) Add("supplies", player.Credits, Resource);
        else Add("Vorazir", player.Credits, Vorazir);
        Add("points", player.Points, Unknown);
        Add("trophies", player.Trophy, Unknown);
        Add("stars", player.AllianceScore, Unknown);
        Add("seconds of boost", player.BoostSecondsAt(ask.Now, ask.World.Designs.Settings.BoostGaugeMobile), Unknown);
        // Counted up to the expiry date from a fixed day, not from now, so passing time alone
        // changes nothing.
        Add("seconds of membership", (long)(player.VipExpiryDate - DateTime.UnixEpoch).TotalSeconds, Unknown);
        Add("steps of the season", player.UserSeason?.Points ?? 0, Unknown);
        Add($"hull {ship.ShipDesignId}", 1, Unknown);
        foreach (var skin in ask.World.All<UserSkin>(player.Id)) Add($"skin {skin.SkinSetId}", 1, Unknown);
        foreach (var research in ask.Researches)
            Add($"research {research.ResearchDesignId}", 1, Of(research.ResearchDesign?.Cost));
        foreach (var item in ship.QVMainItems) Add(item.ItemDesignId, item.Quantity);
        foreach (var room in ship.QVMainRooms) Add(ask, room);
        // Guests go home again.
        foreach (var member in ship.QVMainCharacters.Where(static member => member.IsOwnedByPlayer)) Add(member);
        foreach (var letter in ask.World.All<QVMessage>(player.Id).Where(static letter => letter.IsReward))
            foreach (var good in letter.ActivityArgumentResourceGroup) Add(good);
        return true;
    }

    private void Add(Ask ask, QVMainRoom room)
    {
        if (room.RoomDesign is not { } design) return;
        Add($"room {design.RoomDesignId}", 1, Of(RoomPrices.New(design)));
        // An upgrade under way is a good of its own. If it is called off, its loss can account for
        // the resources that come back. A new room is left out, since the line above has counted
        // it.
        if (room is { IsConstructing: true, IsNew: false, UpgradeToRoomDesign: { } next }
            && RoomPrices.Change(design, next) is { } price)
            Add($"work on room {next.RoomDesignId}", 1, Of(price));
        // Counts what the room has made but nobody has collected, so collecting it is no gain.
        if (Production.Produced(room, ask.Now) is > 0 and var produced)
            Add(new QVResourceGroup(Production.Brings(design.ManufactureType), produced));
        // Named after the root design, so that charges keep their name when the room is upgraded.
        Add($"charges of room {design.RootRoomDesignId}", Production.Charges(room, ask.Now),
            Of(design.RefillCost.FirstOrDefault()));
        room.SalvageItems.ForEach(Add);
        if (design.IsAmmoRoom) room.ManufactureItemQueue.ForEach(Add);
    }

    private void Add(QVMainCharacter member)
    {
        Add($"crew {member.CharacterDesignId}", 1, Unknown);
        Add("experience", member.Xp, Unknown);
        Add("levels", member.Level, Unknown);
        // One sum for all kinds of training: points that move from one to another don't show.
        Add("training", member.HpImprovement + member.PilotImprovement + member.RepairImprovement
            + member.WeaponImprovement + member.ScienceImprovement + member.EngineImprovement
            + member.AttackImprovement + member.AbilityImprovement + member.StaminaImprovement, Unknown);
    }

    private void Add(QVResourceGroup good)
    {
        switch (good.resourceType)
        {
            case CurrencyType.Item: Add(good.resourceId, good.quantity); break;
            // Gas and minerals go by their item designs, so an amount in a letter or offer has the
            // same name as one aboard.
            case CurrencyType.Gas: Add(QVResourceGroup.GasItemDesignId, good.quantity); break;
            case CurrencyType.Mineral: Add(QVResourceGroup.MineralItemDesignId, good.quantity); break;
            case CurrencyType.Supply: Add("supplies", good.quantity, Resource); break;
            case CurrencyType.Vorazir: Add("Vorazir", good.quantity, Vorazir); break;
            default: Add($"{good.resourceType} {good.resourceId}", good.quantity, Unknown); break;
        }
    }

    private void Add(int itemDesignId, long count)
    {
        var design = Designs.Find<ItemDesign>(itemDesignId);
        // The order of cases matters: gas and minerals keep their fixed range even if they have a
        // market price. A market price of 100 gives 50 to 200. Without one, 300 gas and 200
        // minerals give 0.5 to 10. An item without a design ends up as unknown.
        Add(design?.ItemDesignName ?? $"item {itemDesignId}", count, design switch
        {
            { ItemDesignId: QVResourceGroup.GasItemDesignId or QVResourceGroup.MineralItemDesignId } => Resource,
            { MarketPrice: > 0 and var price } => new Price(price * 0.5, price * 2),
            { GasCost: var gas, MineralCost: var mineral } when gas + mineral > 0 =>
                new Price((gas + mineral) * Resource.Min, (gas + mineral) * Resource.Max),
            _ => Unknown,
        });
    }

    /// <summary>
    /// The lowest worth is 0 and the highest is the cost: 1,000 gas gives 0 to 20. Without a cost,
    /// or with one in another currency, the price is unknown.
    /// </summary>
    private static Price Of(QVResourceGroup? cost) => cost switch
    {
        { resourceType: CurrencyType.Vorazir } => new Price(0, cost.quantity),
        { resourceType: CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply } =>
            new Price(0, cost.quantity * Resource.Max),
        _ => Unknown,
    };

    private void Add(string name, long count, Price price)
    {
        // Zero amounts leave no entry, and so can't replace the price of an earlier one.
        if (count != 0) goods[name] = (goods.GetValueOrDefault(name).Count + count, price);
    }
}
