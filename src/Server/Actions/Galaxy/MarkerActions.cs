/*
 * Lists markers and lets a player collect from them, hurry mining and buy from traders. A global
 * marker is shared, so what one player has done with it is kept in that player's own record; a
 * marker for one player keeps it itself, and Collect and Buy choose where to write accordingly.
 * Rush only moves the completion to now, and the goods still have to be fetched with Collect.
 * Collect, Look and Rush find their marker through CheckAndFind, while Buy compares the offer with
 * the one the game names.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Actions of players on markers: they dig, trade, and open what a beaten ship has left.</summary>
internal static class MarkerActions
{
    [Action("/GalaxyService/ListStarSystemMarkers")]
    public static Reply List(Ask ask) => new() { { "StarSystemMarkers", Markers.RenewAndList(ask) } };

    /// <summary>
    /// TidyOwn works on the markers renewed in this same call, so this list doesn't depend on the
    /// other one being asked for first.
    /// </summary>
    [Action("/GalaxyService/ListUserMarkers2")]
    public static Reply ListOwn(Ask ask) =>
        new() { { "UserMarkers", Markers.TidyOwn(ask, Markers.RenewAndList(ask)) } };

    [Action("/GalaxyService/CollectMarker2", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply Collect(Ask ask)
    {
        var marker = CheckAndFind(ask);
        var reply = new Reply();
        var own = marker.IsGlobalMarker ? Markers.FindOwn(ask, marker) : null;
        // The player's record decides if there is one. A global marker without one falls back to
        // its own flag, and is then refused below for want of a share.
        var isCollected = own?.IsCollected ?? marker.IsCollectedLocal;
        // A repeated request skips all this and gets the current state, without a second reward.
        if (!isCollected)
        {
            // Due.Grace lets a request through that comes slightly before the completion.
            var isReady = marker is { MarkerType: MarkerType.Mining or MarkerType.NPCShip, HasCompletionDate: true }
                && marker.CompletionTimeRemaining <= Due.Grace;
            var hasShare = !marker.IsGlobalMarker || own != null;
            if (!isReady || !hasShare) throw new Refusal("There is nothing to collect yet.", ErrorCode.Warning);
            Voyages.CheckShipIsAt(ask, marker.NextStarSystemId);
            var got = new List<int>();
            foreach (var reward in marker.Rewards)
            {
                // The space is measured before Give fills it. Of 500 with space for 300, the
                // answer says 300; the rest can't be fetched later, because the whole marker then
                // counts as collected.
                got.Add(Math.Min(reward.quantity, ask.SpaceFor(reward)));
                Rewards.Give(ask, reward, reply, onlyWhatFits: true);
            }
            reply.With("got", XmlValues.Write(got)!);
            if (own != null)
            {
                own.IsCollected = true;
                ask.Save(own);
            }
            else
            {
                marker.IsCollectedLocal = true;
                Markers.Save(ask, marker);
            }
            if (marker.MarkerType == MarkerType.Mining) ask.Count(ObjectiveType.DeployMiningDroneCount);
        }
        reply.Add(marker);
        reply.Add(own);
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>The star to which a ship flies next. The game gets the same answer however often it asks.</summary>
    [Action("/GalaxyService/UpdateMarkerMovement", Right = nameof(AlliancePermissions.canView))]
    [Action("/GalaxyService/CheckMarker", Right = nameof(AlliancePermissions.canView))]
    public static Reply Look(Ask ask)
    {
        var marker = CheckAndFind(ask);
        return new Reply { marker, Markers.FindOwn(ask, marker) };
    }

    [Action("/GalaxyService/SpeedUpMining", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply Rush(Ask ask)
    {
        var marker = CheckAndFind(ask);
        if (marker.MarkerType != MarkerType.Mining)
            throw new Refusal("There is nothing to collect yet.", ErrorCode.Warning);
        // A marker that is already complete costs nothing, so asking twice doesn't charge twice.
        if (marker.CompletionTimeRemaining > 0)
        {
            // The price depends on the time left, so it is taken before CompletionDate changes.
            ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(marker.CompletionTimeRemaining, Haste.Mining));
            marker.CompletionDate = ask.Now;
            Markers.SaveAndTell(ask, marker);
        }
        return new Reply { marker, ask.Player };
    }

    /// <summary>
    /// Buys one of a trader's offers. The game deducts nothing by itself, so the answer also has the new totals of the
    /// goods that paid for it.
    /// </summary>
    [Action("/GalaxyService/PurchaseFromMarker3", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply Buy(Ask ask)
    {
        var (marker, index) = (Markers.Named(ask), ask.Int("argument"));
        // The index alone isn't enough: if the trader's offers have changed, the same index may
        // hold other goods than the player saw.
        if (marker.MarkerType != MarkerType.MerchantShip
            || TraderOffer.Of(marker).Find(offer => offer.Index == index) is not { } offer
            || offer.Reward.rewardString != ask.Text("purchaseItemString"))
            throw new Refusal("This offer is no longer available.", ErrorCode.Warning);
        Voyages.CheckShipIsAt(ask, marker.NextStarSystemId);
        ask.Meet(marker.RequirementString);
        if (offer.IsVip && !ask.Player.IsVIP) throw new Refusal("This offer is for members.", ErrorCode.Warning);
        var own = Markers.OwnOrNew(ask, marker);
        // An obstacle to the purchase is reported before a limit on the reward, and both come
        // before any payment.
        Refusal.If(offer.PurchaseObstacle(marker, own.PurchaseFlags) ?? offer.Reward.LimitObstacle);

        // The missing goods must be there before Pay takes the full cost.
        if (ask.Bool("vorazirConversion") && TraderOffer.AllowsConversion(marker)) ask.BuyMissing(offer.Cost);
        // The game believes that the missing goods were bought. The answer names all stacks that changed, even those
        // that were empty before.
        var stacks = ask.Ship.QVMainItems.ToDictionary(static item => item, static item => item.Quantity);
        ask.Pay([offer.Cost]);
        var reply = new Reply();
        Rewards.Give(ask, offer.Reward, reply);
        // Each offer has its own bit: buying 0 and 2 sets 1 and 4, which makes 5.
        own.PurchaseFlags |= 1 << index;
        own.LastUpdateDate = ask.Now;
        ask.Save(own);
        // A marker for one player keeps its purchases itself. One for all players can't.
        if (!marker.IsGlobalMarker)
        {
            marker.ServerPurchaseFlags = own.PurchaseFlags;
            Markers.Save(ask, marker);
        }
        // A stack that went from 40 to 25 is named. One that came aboard after the snapshot isn't
        // in it and is left out here; Rewards.Give had the reply for that.
        reply.Add(ask.Ship.QVMainItems.Where(item => stacks.TryGetValue(item, out var before)
            && before != item.Quantity));
        reply.Add(marker);
        reply.Add(own);
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>
    /// The result of Check isn't used, so it can stop a request only by throwing, before the marker
    /// is looked up.
    /// </summary>
    private static QVSystemMarker CheckAndFind(Ask ask)
    {
        ask.Check(ask.Int("starSystemMarkerId"), ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        return Markers.Named(ask);
    }
}
