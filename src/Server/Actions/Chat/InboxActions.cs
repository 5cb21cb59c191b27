using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Letters, and the goods that come with them.</summary>
internal static class InboxActions
{
    private const int MaxLetters = 10_000;

    [Action("/MessageService/ListSystemMessagesForUser3")]
    public static Reply Read(Ask ask)
    {
        var below = ask.Int("fromMessageId");
        // Goods of expired letters would be offered, and gone a moment later.
        if (below < 1) Messages.Tidy(ask);
        return ChatActions.Listed(ask.World.Latest<QVMessage>(ask.PlayerId, below > 0 ? below : null,
            Math.Clamp(ask.Int("take"), 1, MaxLetters),
            static message => message is
            {
                MessageType: MessageType.System,
                ActivityType: not (ActivityType.Actioned or ActivityType.RewardCollected)
            }));
    }

    /// <summary>
    /// Deletes a letter that was read. A game that lost the answer asks again, so a letter that is gone isn't refused.
    /// </summary>
    [Action("/MessageService/ActionMessage", Right = nameof(AlliancePermissions.canView))]
    public static Reply Dismiss(Ask ask)
    {
        var id = ask.Int("messageId");
        if (ask.World.Find<QVMessage>(ask.PlayerId, id) is { IsReward: true })
            throw new Refusal("This is no longer possible.");
        ask.World.Delete<QVMessage>(ask.PlayerId, id);
        return [];
    }

    /// <summary>
    /// Gives what there is room for; the rest waits in the letter. An empty one is only sent again.
    /// </summary>
    [Action("/MessageService/CollectReward2", Right = nameof(AlliancePermissions.canView))]
    public static Reply Collect(Ask ask)
    {
        ask.CheckByLogin();
        var letter = ask.Own<QVMessage>(ask.Int("messageId"));
        var reply = new Reply();
        if (letter.ActivityType != ActivityType.RewardCollected)
        {
            if (!letter.IsReward) throw new Refusal("This is no longer possible.");
            var (taken, left) = (Parts(letter.Argument), new List<string>());
            var isAny = false;
            foreach (var reward in letter.ActivityArgumentResourceGroup.Where(Rewards.IsKnown))
            {
                // Letters from the market are paid in full, even beyond what the stores can hold.
                var fitting = letter.SaleId != 0 ? reward.quantity : Math.Min(reward.quantity, ask.SpaceFor(reward));
                if (fitting > 0)
                {
                    Rewards.Give(ask, new QVResourceGroup(reward) { quantity = fitting }, reply);
                    taken.Add(WithQuantity(reward, fitting));
                    isAny = true;
                }
                if (fitting < reward.quantity) left.Add(WithQuantity(reward, reward.quantity - fitting));
            }
            if (!isAny && left.Count > 0)
            {
                // A crew member in the letter needs a bed, not storage.
                if (letter.ActivityArgumentResourceGroup.Any(static reward =>
                        reward.resourceType == CurrencyType.Character))
                    Refusal.If(ask.Ship.RecruitObstacle);
                throw new Refusal("Your storage is full.");
            }
            // Money in a sale's letter means that the player was the seller.
            if (letter.SaleId != 0 && letter.ActivityArgumentResourceGroup[0].resourceType != CurrencyType.Item)
                ask.Count(ObjectiveType.SuccessfulSales);
            letter.ActivityArgument = string.Join('|', left);
            letter.Argument = string.Join('|', taken);
            if (left.Count == 0) letter.ActivityType = ActivityType.RewardCollected;
            ask.Save(letter);
        }
        reply.Add(ask.Player);
        reply.Add(letter);
        return reply;
    }

    /// <summary>Takes one piece of a member's gift to the fleet; each of the others can do so.</summary>
    [Action("/MessageService/CollectGiftReward", Right = nameof(AlliancePermissions.canView))]
    public static Reply CollectGift(Ask ask)
    {
        ask.CheckByLogin();
        if (!ask.IsInFleet) throw new Refusal("You aren't a member of a fleet.");
        var fleet = World.OfFleet(ask.Player.AllianceId);
        if (ask.World.Find<QVMessage>(fleet, ask.Int("messageId")) is not { ActivityType: ActivityType.Gift } gift
                || gift.UserId == ask.PlayerId)
            throw new Refusal("This isn't yours.");
        var reply = new Reply { gift };
        if (gift.HasThisUserCollectedGift(ask.PlayerId)) return reply;
        Refusal.If(gift.GiftObstacle);
        var reward = gift.ActivityArgumentResourceGroup[0];
        var piece = new QVResourceGroup(reward) { quantity = 1 };
        if (ask.SpaceFor(piece) < 1) throw new Refusal("Your storage is full.");
        Rewards.Give(ask, piece, reply);
        gift.ActivityArgument = WithQuantity(reward, reward.quantity - 1);
        gift.Argument = string.Join(',', gift.GetCollectedGiftUserIds().Append(ask.PlayerId));
        gift.MessageString = string.Join(',', gift.GetCollectedGiftUserNames().Select(static user => user.Name)
            .Append(Messages.NameOf(ask, ask.Player).Replace(',', ' ')));
        ask.World.Save(fleet, gift);
        ask.Push(ChannelNames.Fleet(ask.Player.AllianceId), gift);
        return reply;
    }

    private static List<string> Parts(string rewards) => [.. rewards.Split('|', StringSplitOptions.RemoveEmptyEntries)];

    public static string WithQuantity(QVResourceGroup reward, int quantity) =>
        new QVResourceGroup(reward)
        {
            quantity = quantity,
            resourceId = reward.resourceType is CurrencyType.Gas or CurrencyType.Mineral ? 0 : reward.resourceId
        }.ConvertCurrencyTypeToStringFormat();
}
