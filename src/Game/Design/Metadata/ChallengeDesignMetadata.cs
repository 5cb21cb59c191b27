using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>The conditions under which a challenge is shown, and the ships in it.</summary>
public partial class ChallengeDesignMetadata : QVJsonObject
{
    private Meaning<List<int>> ids;

    /// <summary>The lowest ship level at which the challenge is shown.</summary>
    public int MinDisplayLevel { get; set; }
    public int ChallengeSpriteId { get; set; }
    public string? ShipDesignIds { get; set; }

    public SpriteDesign? ChallengeSprite => Designs.Find<SpriteDesign>(ChallengeSpriteId);

    /// <summary>The ids of the ships; empty if one of them isn't a number.</summary>
    [JsonIgnore]
    public List<int> ShipDesignIdsList
    {
        get => ids.Of(ShipDesignIds, Read)!;
        set => ids.Set(value);
    }

    private static List<int> Read(string? text)
    {
        var read = (text ?? "").Replace(" ", "", StringComparison.Ordinal).Split(',')
            .Select(static piece => piece.ToNullableInt()).ToList();
        return read.Contains(null) ? [] : read.ConvertAll(static id => id!.Value);
    }
}
