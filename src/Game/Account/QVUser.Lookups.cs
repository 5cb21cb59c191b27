namespace Quorvane.Game;

/// <summary>The player's captain, ship and league, and what a search for an opponent costs.</summary>
public partial class QVUser
{
    private Meaning<List<QVResourceGroup>> situationOccurrences;

    private bool IsCurrentPlayer => Id != 0 && Id == CurrentPlayer.Instance.Id;

    /// <summary>Null at the fleet's starbase, which has no captain.</summary>
    public CharacterDesign? CaptainCharacterDesign => CurrentPlayer.Instance.IsAtStarbase ? null : Captain;

    /// <summary>
    /// The captain on the player's bridge, for other players, too. If the server names none, the one found on the
    /// player's own ship is remembered.
    /// </summary>
    public CharacterDesign? Captain
    {
        get
        {
            // The captain is found on the player's own ship. A starbase has crew of its members, but no captain.
            if (CaptainCharacterDesignId == 0 && IsCurrentPlayer
                && CurrentPlayer.Instance is { IsAtStarbase: false, Ship: { } ship })
                CaptainCharacterDesignId = ship.PlayerQVCharacter?.CharacterDesignId ?? 0;
            return Designs.Find<CharacterDesign>(CaptainCharacterDesignId);
        }
    }

    public ShipDesign? ShipDesign => ShipDesignId == 0 && IsCurrentPlayer
        ? CurrentPlayer.Instance.Ship?.ShipDesign
        : Designs.Find<ShipDesign>(ShipDesignId);

    public QVLeague? QvLeague => LeagueManager.GetLeagueForTrophyCount(Trophy);

    public List<QVResourceGroup> SituationOccurrences => IsUpdateDateInThePast ? [] : ServerSituationOccurrences;
    public List<QVResourceGroup> ServerSituationOccurrences =>
        situationOccurrences.Of(SituationOccurrencesString, RewardText.Read) ?? [];

    public bool DailyPVPAttacksAvailable =>
        LegendaryBattlesToday < CurrentPlayer.Instance.Settings.LegendaryBattleCount;

    /// <summary>The price of the next search; null while the day's free ones last.</summary>
    public QVResourceGroup? SearchPrice =>
        Today(TotalBattleSearches) > CurrentPlayer.Instance.Settings.MaxBattleSearches
        && CurrentBattleSearchCost is { quantity: > 0 } cost
            ? cost
            : null;

    /// <summary>What a search for an opponent costs the player beyond the free ones; null for other players.</summary>
    public QVResourceGroup? CurrentBattleSearchCost
    {
        get
        {
            var costs = CurrentPlayer.Instance.Settings.CostsToSearch;
            return IsCurrentPlayer && costs.Count > 0
                ? costs[Math.Clamp(CurrentPlayer.Instance.ShipLevel, 1, costs.Count) - 1]
                : null;
        }
    }
}
