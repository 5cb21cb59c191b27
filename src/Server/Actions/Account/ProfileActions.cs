/*
 * Answers the calls with which players change their own profile, search for others and collect the
 * day's reward. ActionList finds the public methods by their Action attribute and turns each into
 * a delegate from Ask to Reply, so they must stay static with that signature. Most setters hand a
 * lambda to Keep, which applies it to the player, stamps the date and saves; Change does the same
 * but also answers with the player. A daily reward is checked, given, and only then saved together
 * with the flag that marks it as collected.
 */
using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class ProfileActions
{
    private const int MaxFound = 20;

    /// <summary>The flags that players set themselves. All others are earned, bought or imposed.</summary>
    private const UserStatus Switchable =
        UserStatus.MutePublicChat | UserStatus.MuteDonation | UserStatus.DisableAds | UserStatus.DisableGalaxyMap
            | UserStatus.SkippedTutorial | UserStatus.SkippedTips | UserStatus.PEventSentToFirebase
            | UserStatus.UGCConsentReceived;

    /// <summary>
    /// A taken name is refused with a free suggestion in the refusal's values. Success sends the
    /// same two values, the suggestion empty and skipChooseShip telling whether the player has a
    /// ship.
    /// </summary>
    [Action("/UserService/SetStarshipName2")]
    public static Reply SetStarshipName(Ask ask)
    {
        var name = PlayerNames.Read(ask, "starshipName");
        if (PlayerNames.IsTaken(ask, name))
            throw new Refusal("This name is taken.")
            {
                Values = { ("suggestedName", SuggestName(ask, name)), ("skipChooseShip", "False") }
            };

        PlayerNames.Give(ask, name);
        return new Reply { ask.Player }.With("suggestedName", "")
            .With("skipChooseShip", ask.ShipOrNull != null ? "True" : "False");
    }

    [Action("/UserService/SetGenderType")]
    public static Reply SetGenderType(Ask ask) =>
        Change(ask, user => user.GenderType = ask.Enum<GenderType>("genderType"));

    [Action("/UserService/SetRaceType")]
    public static Reply SetRaceType(Ask ask) => Change(ask, user => user.RaceType = ask.Enum<RaceType>("raceType"));

    /// <summary>
    /// A number outside the tutorial's range is stored as the nearest bound, not refused: -5
    /// becomes 0.
    /// </summary>
    [Action("/UserService/SetTutorialStatus")]
    public static Reply SetTutorialStatus(Ask ask) =>
        Keep(ask,
            user => user.TutorialStatus = Math.Clamp(ask.Int("tutorialStatus"), 0, (int)TutorialStep.EndAITutorial));

    /// <summary>Notes which tips the player has heard. Aboard the starbase, that is the member there.</summary>
    [Action("/UserService/SetTipStatus", Right = nameof(AlliancePermissions.canView))]
    public static Reply SetTipStatus(Ask ask)
    {
        // Keep would write to ask.Player, which aboard a starbase is the starbase's account, so
        // the member is changed and saved directly.
        ask.Member.TipStatus = ask.Long("tipStatus");
        ask.World.Save(ask.Member.Id, ask.Member);
        return [];
    }

    [Action("/UserService/UpdateUserLanguageKey")]
    public static Reply UpdateUserLanguageKey(Ask ask)
    {
        var key = ask.Text("languageKey");
        if (!Players.IsLanguage(key)) throw new Refusal("This language is unknown.");
        return Keep(ask, user => user.LanguageKey = key);
    }

    /// <summary>
    /// ReadStatus runs inside the change, so when it refuses, Keep never reaches the save. Adding a
    /// flag that is already set leaves the flags as they are.
    /// </summary>
    [Action("/UserService/AddStatus")]
    public static Reply AddStatus(Ask ask) => Change(ask, user => user.UserStatus |= ReadStatus(ask));

    [Action("/UserService/RemoveStatus")]
    public static Reply RemoveStatus(Ask ask) => Change(ask, user => user.UserStatus &= ~ReadStatus(ask));

    /// <summary>Puts an achievement's icon beside the player's name, once its reward has been collected.</summary>
    [Action("/UserService/UseIconForAchievement")]
    public static Reply UseIcon(Ask ask)
    {
        // The pattern below also refuses null, so an achievement the player doesn't have and an
        // uncollected one get the same answer.
        var achievement = ask.Achievements.Find(own => own.AchievementId == ask.Int("achievementId"));
        if (achievement is not { Collected: true }) throw new Refusal("You haven't earned this yet.");
        var design = achievement.AchievementDesign ?? throw new Refusal("This achievement is unknown.");
        return Keep(ask, user =>
        {
            if (design.SpriteId != 0) user.IconSpriteId = design.SpriteId;
            // The ribbon is a toggle, unlike the icon: choosing 7 while wearing 7 stores 0,
            // choosing 9 stores 9. A design without a ribbon leaves the current one.
            if (design.RibbonSpriteId != 0)
                user.RibbonSpriteId = user.RibbonSpriteId == design.RibbonSpriteId ? 0 : design.RibbonSpriteId;
        });
    }

    [Action("/UserService/SearchUsers")]
    public static Reply SearchUsers(Ask ask) => new() { { "Users", Search(ask, MaxFound) } };

    [Action("/UserService/SearchUser")]
    public static Reply SearchUser(Ask ask) =>
        new() { Search(ask, atMost: 1).FirstOrDefault() ?? throw new Refusal("User not found.") };

    /// <summary>
    /// Takes one of the day's rewards. The box is free; cargo has its price. Each can be had once a day.
    /// </summary>
    [Action("/UserService/CollectDailyReward2")]
    public static Reply CollectDailyReward(Ask ask)
    {
        var kind = ask.Enum<DailyRewardStatus>("dailyRewardStatus");
        var today = ask.World.Designs.Today(ask.Now);
        var argument = ask.Int("argument");
        if (ask.Player.UserHasDailyRewardStatus(kind)) throw new Refusal("You have already collected this today.");
        // Crew leaves here, before the argument is compared and the flag is set below;
        // HireDailyCrew gets both kind and argument.
        if (kind is DailyRewardStatus.CommonCrew or DailyRewardStatus.HeroCrew)
            return RecruitActions.HireDailyCrew(ask, kind, argument);
        var reward = kind == DailyRewardStatus.Box ? Box(today) : BuyCargo(ask, kind, today);
        // The game must name what it expects to get, so an outdated offer is refused. For a box
        // that is the day's raw argument, which is an amount for currencies: 500 gas is matched by
        // 500, not by the gas item's id.
        if (argument != (kind == DailyRewardStatus.Box ? today.DailyRewardArgument : reward.resourceId))
            throw new Refusal("This isn't on offer today.");
        ask.Player.ServerDailyRewardStatus |= (int)kind;
        var (reply, items) = (new Reply(), new List<QVItem>());
        // Ask.Give throws for characters, so crew takes one of the two other ways: aboard, or into
        // a letter when something prevents recruiting.
        if (reward.resourceType != CurrencyType.Character) items.AddRange(ask.Give(reward));
        else if (ask.Ship.RecruitObstacle == null) Rewards.Give(ask, reward, reply);
        else Messages.Letter(ask, ask.PlayerId,
            "There was a crew member in today's box, who is waiting here until there is room.",
            $"character:{reward.resourceId}");
        if (kind == DailyRewardStatus.Box) items.AddRange(GiveExtras(ask, today));
        // This must follow GiveExtras, which may move LastVipClaimDate without saving the player.
        ask.Save(ask.Player);
        // The reward and the extras can return the same stack, which is then listed once.
        reply.Add(items.Distinct());
        reply.Add(ask.Player);
        return reply;
    }

    /// <summary>
    /// Gives the items of the day, as far as they fit; and to VIPs a scratch card for each day since the last.
    /// </summary>
    internal static List<QVItem> GiveExtras(Ask ask, LiveOps today)
    {
        const int max = DailyItems.MaxScratchCards;
        var items = DailyItems.Of(today).SelectMany(entry => ask.GiveWhatFits(
            new QVResourceGroup(CurrencyType.Item, entry.Quantity, entry.Design.ItemDesignId))).ToList();
        if (!ask.Player.IsVIP) return items;
        // Part days are cut off: after 2.6 days there are 2 cards and the date moves by 2 days,
        // leaving 0.6. Below one day the date stays, so waiting time adds up. At the maximum the
        // date becomes now and any surplus is dropped.
        var days = (int)Math.Min(max, (ask.Now - ask.Player.LastVipClaimDate).TotalDays);
        if (days < 1) return items;
        // Members get a card for each whole day. The rest of a day counts towards the next card.
        ask.Player.LastVipClaimDate = days == max ? ask.Now : ask.Player.LastVipClaimDate.AddDays(days);
        // Give ignores capacity, so cards arrive even when the day's items above found no room.
        return [.. items, .. ask.Give(new QVResourceGroup(CurrencyType.Item, days, DailyItems.ScratchCard))];
    }

    /// <summary>
    /// The argument means an amount for Vorazir, minerals and gas, but a design id for items and
    /// crew, which come singly.
    /// </summary>
    private static QVResourceGroup Box(LiveOps today) => today.DailyRewardType switch
    {
        DailyRewardType.Vorazir => new QVResourceGroup(CurrencyType.Vorazir, today.DailyRewardArgument),
        DailyRewardType.Mineral =>
            new QVResourceGroup(CurrencyType.Mineral, today.DailyRewardArgument, QVResourceGroup.MineralItemDesignId),
        DailyRewardType.Gas =>
            new QVResourceGroup(CurrencyType.Gas, today.DailyRewardArgument, QVResourceGroup.GasItemDesignId),
        DailyRewardType.Item => new QVResourceGroup(CurrencyType.Item, 1, today.DailyRewardArgument),
        DailyRewardType.Crew => new QVResourceGroup(CurrencyType.Character, 1, today.DailyRewardArgument),
        _ => throw new Refusal("This isn't on offer today."),
    };

    /// <summary>
    /// Payment comes last, after price, goods and limit have been checked. An index outside the
    /// cargo list yields null and is refused.
    /// </summary>
    private static QVResourceGroup BuyCargo(Ask ask, DailyRewardStatus kind, LiveOps today)
    {
        if (today.PriceOf(kind, ask.Ship) is not { } price
                || today.CargoItems.ElementAtOrDefault(LiveOps.CargoIndexOf(kind)) is not { } goods)
            throw new Refusal("This isn't on offer today.");
        Refusal.If(goods.LimitObstacle);
        ask.Pay([price]);
        return goods;
    }

    private static Reply Change(Ask ask, Action<QVUser> change)
    {
        Keep(ask, change);
        return new Reply { ask.Player };
    }

    /// <summary>Keeps a change that the game has already made on its side.</summary>
    private static Reply Keep(Ask ask, Action<QVUser> change)
    {
        change(ask.Player);
        ask.Player.UpdateDate = ask.Now;
        ask.Save(ask.Player);
        return [];
    }

    private static UserStatus ReadStatus(Ask ask)
    {
        ask.CheckByLogin();
        var status = (UserStatus)ask.Int("userStatus");
        // Exactly one flag may be switched per call. The count is needed because 0 would pass the
        // mask test alone; the mask keeps out flags that players don't control.
        return int.PopCount((int)status) == 1 && (status & Switchable) == status
            ? status
            : throw new Refusal("This can't be switched.");
    }

    private static IEnumerable<QVUser> Search(Ask ask, int atMost)
    {
        var name = ask.Text("searchString").Trim();
        var key = PlayerNames.KeyOf(name);
        if (key.Length < PlayerNames.MinLength || !PlayerNames.IsWellFormed(name))
            throw new Refusal("Please enter more of the name.");
        // The limit is applied again because captains are added to the stored matches. Ids without
        // a user drop out, and the shortest names come first, so a search for one returns the
        // shortest.
        return ask.World.Search(Keys.Name, key, atMost).Concat(ask.World.Captains.Called(key)).Select(ask.World.User)
            .OfType<QVUser>().OrderBy(static user => user.Name.Length).Take(atMost);
    }

    private static string SuggestName(Ask ask, string name)
    {
        // Short numbers may all be taken: each try looks in a range twice as large.
        for (var range = 10_000L; ; range *= 2)
        {
            // The upper bound is exclusive: the first try draws 1 to 9999, the second 1 to 19999.
            var number = ask.Random.NextInt64(1, range).ToString(CultureInfo.InvariantCulture);
            // The name is cut to make room for the digits: with a four-digit number it keeps at
            // most MaxLength - 4 characters.
            var suggestion = name[..Math.Min(name.Length, PlayerNames.MaxLength - number.Length)] + number;
            // Names are compared by key, and 0 means that nobody holds it. The suggestion isn't
            // reserved.
            if (ask.World.Holder(Keys.Name, PlayerNames.KeyOf(suggestion)) == 0) return suggestion;
        }
    }
}
