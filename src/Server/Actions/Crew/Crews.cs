using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Steps that all actions on crew have in common.</summary>
internal static class Crews
{
    public static QVMainCharacter Named(Ask ask, string field = "characterId") => Find(ask, ask.Int(field));

    public static QVMainCharacter Find(Ask ask, int id) =>
        ask.Ship.QVMainCharacters.FirstOrDefault(member => member.CharacterId == id)
        ?? throw new Refusal("This isn't yours.");

    /// <summary>A crew member whom the player may send away.</summary>
    public static QVMainCharacter Expendable(Ask ask, string field = "characterId")
    {
        var member = Named(ask, field);
        Refusal.If(member.LeavingObstacle);
        return member;
    }

    /// <summary>The number of further crew members that the player may have.</summary>
    public static int Space(Ask ask) => Configuration.MaxNumberOfCharactersOwned - ask.Ship.TotalCrew;

    /// <summary>Brings a new crew member aboard, in no room yet.</summary>
    public static QVMainCharacter Add(Ask ask, CharacterDesign design, int level = 1)
    {
        var member = new QVMainCharacter
        {
            CharacterDesignId = design.CharacterDesignId,
            CharacterName = ask.Translated(design.CharacterDesignName), Level = level,
            IsNew = true,
            ShipId = ask.Ship.ShipId, OwnerShipId = ask.Ship.ShipId, OwnerUsername = ask.Player.Name,
            Xp = CharacterManager.GetXPRequired(level, design.Rarity),
        };
        ask.Save(member);
        ask.Ship.QVMainCharacters.Add(member);
        Remember(ask, design);
        return member;
    }

    /// <summary>
    /// The name that a member who was never renamed has from the tables, for others to read in their own language. Null
    /// if the owner has chosen another one.
    /// </summary>
    public static string? KindName(Ask ask, QVUser owner, QVMainCharacter member) =>
        member.CharacterDesign?.CharacterDesignName is { } kind
        && member.CharacterName == ask.World.Designs.Translated(kind, owner.LanguageKey)
            ? kind
            : null;

    /// <summary>Lets a crew member leave. The gear stays aboard.</summary>
    public static void Remove(Ask ask, QVMainCharacter member)
    {
        ask.World.Delete<QVMainCharacter>(ask.PlayerId, member.CharacterId);
        ask.Ship.QVMainCharacters.Remove(member);
    }

    /// <summary>The player remembers all kinds of crew that were ever met.</summary>
    public static void Remember(Ask ask, CharacterDesign design)
    {
        if (ask.Player.UnlockedCharacterDesignIds.Contains(design.CharacterDesignId)) return;
        ask.Player.UnlockedCharacterDesignIds.Add(design.CharacterDesignId);
        ask.Save(ask.Player);
    }
}
