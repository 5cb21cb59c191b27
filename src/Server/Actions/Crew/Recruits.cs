using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>New crew members. They wait in the inventory.</summary>
internal static class Recruits
{
    /// <summary>Each step of rarity comes up so much less often.</summary>
    private const double RarityStep = 0.35;

    public static QVMainCharacter Draw(Ask ask, DrawDesign draw) => Hire(ask, OneOf(ask, [.. Designs.All<CharacterDesign>()
        .Where(design => !design.IsCaptain && design.CollectionDesignId != 0 && (int)design.Rarity >= draw.MinCrewRarity && (int)design.Rarity <= draw.MaxCrewRarity)]));

    /// <summary>The rare ones seldom.</summary>
    public static CharacterDesign OneOf(Ask ask, IReadOnlyList<CharacterDesign> designs)
    {
        var kinds = designs.GroupBy(static design => design.Rarity).OrderBy(static kind => kind.Key).ToList();
        if (kinds.Count == 0) throw new Refusal("Nobody is looking for work.");
        var luck = ask.Random.NextDouble();
        var at = Math.Min(kinds.Count - 1, (int)(Math.Log(1 - luck) / Math.Log(RarityStep)));
        var kind = kinds[at].ToList();
        return kind[ask.Random.Next(kind.Count)];
    }

    public static QVMainCharacter Hire(Ask ask, CharacterDesign design)
    {
        if (ask.Ship.QVMainCharacters.Count >= ask.World.Designs.Settings.MaxCrews && ask.World.Designs.Settings.MaxCrews > 0) throw new Refusal("Please fire some crew before recruiting new ones.");
        var member = new QVMainCharacter
        {
            CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName, Level = 1, IsNew = true,
            ShipId = ask.Ship.ShipId, OwnerShipId = ask.Ship.ShipId, OwnerUsername = ask.Player.Name,
        };
        ask.Save(member);
        ask.Ship.QVMainCharacters.Add(member);
        if (ask.Player.UnlockedCharacterDesignIds.Contains(design.CharacterDesignId)) return member;
        ask.Player.UnlockedCharacterDesignIds.Add(design.CharacterDesignId);
        ask.Save(ask.Player);
        return member;
    }
}
