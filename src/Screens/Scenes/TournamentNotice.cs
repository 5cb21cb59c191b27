using System.Text.Json;
using System.Text.Json.Nodes;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a tournament tells its player: a fleet has qualified, or how the month ended.</summary>
/// <param name="Rank">From 1; 0 for news of a qualification alone.</param>
public sealed record TournamentNotice(DivisionDesign Division, int Rank, QVResourceGroup[] Rewards)
{
    private bool IsPersonal => Division.DivisionType == DivisionType.Individual;

    /// <summary>The last banner serves all ranks below it.</summary>
    public int BannerSpriteId =>
        Banners is { Length: > 0 } all ? all[Math.Clamp(Rank - 1, 0, all.Length - 1)] : Division.LogoSpriteId;

    /// <summary>A banner that many ranks share shows the number.</summary>
    public bool ShowsNumber => !IsPersonal && Rank >= Math.Max(1, Banners.Length);

    private int[] Banners =>
        [.. Division.BannerSpriteIds.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(SafeParse.IntParse)];

    /// <summary>Null when it can't be read.</summary>
    public static TournamentNotice? Read(QVMessage message)
    {
        try
        {
            var values = JsonNode.Parse(message.Argument) as JsonObject;
            int Number(string name) => values?[name] is { } value ? SafeParse.IntParse(value.ToString()) : 0;
            return TournamentManager.GetDivisionDesignDictionary().TryGetValue(Number("divisionDesignId"),
                out var division)
                ? new(division, Number("rank"), SharedManager.ParseRewardStrings(message.ActivityArgument)) : null;
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            return null;
        }
    }

    public string Headline(string message) =>
        IsPersonal ? "Ranked #{0} in {1}".Filled(Rank, Division.DivisionName) : message;
}
