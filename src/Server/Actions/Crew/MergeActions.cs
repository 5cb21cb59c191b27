using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Turning two crew members into one, in two ways.</summary>
internal static class MergeActions
{
    /// <summary>
    /// Merges two fully grown members of the same rarity into one of the next, who hatches later. The same two give the
    /// same result all month, in either order.
    /// </summary>
    [Action("/CharacterService/PrestigeCharacters")]
    public static Reply Prestige(Ask ask)
    {
        var first = Crews.Expendable(ask, "characterId1");
        var second = Crews.Expendable(ask, "characterId2");
        if (!QVResearch.IsCompleted(CharacterManager.MergeResearch)) throw new Refusal("Requirements not met.");
        var rarity = first.CharacterDesign?.Rarity ?? Rarity.None;
        if (first == second || second.CharacterDesign?.Rarity != rarity)
            throw new Refusal("These two can't be merged.");
        if (first.Level < CharacterManager.MAX_CHARACTER_LEVEL || second.Level < CharacterManager.MAX_CHARACTER_LEVEL)
            throw new Refusal(CharacterManager.MergeNeedsLevels) { Filling = [CharacterManager.MAX_CHARACTER_LEVEL] };
        var next = Next(rarity);
        var able = Designs.All<CharacterDesign>().Where(design => design.Rarity == next
            && (design.Flags & (int)CharacterDesignFlagType.CanCreateViaPrestige) != 0).ToList();
        if (able.Count == 0) throw new Refusal("These two can't be merged.");
        ask.Pay(CurrencyType.Mineral, CrewPrices.Prestige(rarity));

        Crews.Remove(ask, first);
        Crews.Remove(ask, second);
        var member =
            Crews.Add(ask, able[(first.CharacterDesignId + second.CharacterDesignId + ask.Now.Month) % able.Count]);
        member.RoomId = first.RoomId;
        member.AvailableDate = ask.Now.AddHours(Math.Pow(2, (int)rarity));
        ask.Save(member);
        ask.Count(ObjectiveType.PrestigeCharacter);
        return new Reply { member };
    }

    [Action("/CharacterService/SpeedUpEgg")]
    public static Reply Hatch(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.AvailableDate > ask.Now)
        {
            ask.Pay(CurrencyType.Vorazir,
                ask.SpeedUpPrice((member.AvailableDate - ask.Now).TotalSeconds, Haste.Hatching));
            member.AvailableDate = ask.Now;
            ask.Save(member);
        }
        return new Reply { ask.Player };
    }

    /// <summary>Merges a copy into a crew member, who can then learn more.</summary>
    [Action("/CharacterService/ConsumeCharacter")]
    public static Reply Consume(Ask ask)
    {
        var consumed = Crews.Expendable(ask, "consumedCharacterId");
        var better = Crews.Named(ask, "consumingCharacterId");
        if (!QVResearch.IsCompleted(CharacterManager.MergeResearch)) throw new Refusal("Requirements not met.");
        if (!better.CanBeEnhanced || !consumed.CanBeConsumedBy(better)
                || better.BoostLevel >= (better.CharacterDesign?.MaxBoostLevel ?? 0))
            throw new Refusal("These two can't be merged.");
        Crews.Remove(ask, consumed);
        better.BoostLevel++;
        ask.Save(better);
        return new Reply { better };
    }

    /// <summary>The next rarity. Special and legendary crew has none, and is refused.</summary>
    private static Rarity Next(Rarity rarity) => rarity switch
    {
        Rarity.Hero => Rarity.Legendary,
        >= Rarity.Common and < Rarity.Hero => rarity + 1,
        _ => throw new Refusal("These two can't be merged."),
    };
}
